// The battle's menu over a battle that stands still, with every kind of row in it.

#include "battle/Battle.h"
#include "battle/InstantBattleScreen.h"
#include "battleview/menu/QuestInGameMenu.h"
#include "shell/popup/MessagePopup.h"
#include "tests/journeys/run/Verb.h"

namespace
{

void Afflict(CardData& card, const StatusEffectData& data)
{
    const auto effect = std::make_shared<StatusEffectBase>();
    static_cast<StatusEffectData&>(*effect) = data;
    card.AddStatusEffect(effect);
}

Task<> ShowMenu(int battleId, int deckNo)
{
    static InstantBattleScreen screen;
    const auto battle = std::make_shared<Battle>(
        QuestIngameInput{{.stageType = BattleStageType::Material, .battleId = battleId}, deckNo}, screen);
    battle->model.currentTurn = 7;
    battle->model.cardDataList.at(0)->SetHp(0);

    CardData& card = *battle->model.cardDataList.at(1);
    card.SetHp(card.maxHp / 2);
    Afflict(card, {.condition = StatusCondition::AttributeDamageUp,
                   .reason = StatusReason::ActiveSkill,
                   .duration = 2,
                   .effectSize = 20,
                   .effectSubSize = "1|3",
                   .description = "{1}の攻撃の威力が{0}%上がっている"});
    Afflict(card, {.condition = StatusCondition::GuardUp,
                   .reason = StatusReason::Accessory,
                   .isPermanence = true,
                   .effectSize = 5,
                   .description = "防御が{0}%上がっている"});

    const bool retires = co_await ShowQuestInGameMenu(battle);
    co_await Ask<MessagePopup>({.message = retires ? "retired" : "resumed"});
}

void BattleMenu(Player&, const Step& step)
{
    ShowMenu(static_cast<int>(step.Number(0)), static_cast<int>(step.Number(1))).Forget();
}

const Verb verbs[]{{"battle-menu", BattleMenu}};

} // namespace
