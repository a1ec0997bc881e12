// The menu and the cut-ins, over a battle that stands still.

#include "api/userdata/UserCard.h"
#include "battle/Battle.h"
#include "battle/BattleAssets.h"
#include "battle/InstantBattleScreen.h"
#include "battleview/cutin/CutInLayer.h"
#include "battleview/menu/QuestInGameMenu.h"
#include "shell/page/BaseLayoutSceneController.h"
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

std::shared_ptr<Battle> MakeBattle(std::int64_t battleId, std::int64_t deckNo)
{
    static InstantBattleScreen screen;
    const BattleInfo stage{.stageType = BattleStageType::Material, .battleId = static_cast<int>(battleId)};
    return std::make_shared<Battle>(QuestIngameInput{stage, static_cast<int>(deckNo)}, screen);
}

Task<> ShowMenu(std::shared_ptr<Battle> battle)
{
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
    ShowMenu(MakeBattle(step.Number(0), step.Number(1))).Forget();
}

void CutIn(Player&, const Step& step)
{
    const auto battle = MakeBattle(step.Number(1), step.Number(2));
    battle->model.SetAutoPlay(step.Says(3, "auto"));
    const Ptr<Node> layer = &Tree::FindFirst<BaseLayoutSceneController>()->GetNode();
    const CardData& card = *battle->model.cardDataList.at(0);
    const auto& enemy = battle->model.enemyList.at(0);
    if (step.Says(0, "movie"))
        CutInLayer::PlayCardSkill(layer, battle,
                                  {.imageId = card.userCard->imageId,
                                   .skill = card.activeSkills().back(),
                                   .moviePath = BattleAssets::SkillMoviePath(card.skillMovies.at(0))})
            .Forget();
    else if (step.Says(0, "enemy"))
        CutInLayer::PlayEnemySkill(layer, battle, enemy.get(), enemy->activeSkills().at(0)).Forget();
    else
    {
        static const EnemyData withTwoPhases(0, 0, {10102, 10102});
        CutInLayer::PlayStopper(layer, battle, &withTwoPhases).Forget();
    }
}

const Verb verbs[]{{"battle-menu", BattleMenu}, {"cut-in", CutIn}};

} // namespace
