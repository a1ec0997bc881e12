// What a battle seldom comes to by itself, brought about in the one that is on the screen.

#include "api/userdata/UserCard.h"
#include "battle/Battle.h"
#include "battle/BattleAssets.h"
#include "battleview/QuestInGameBarDialog.h"
#include "battleview/QuestInGameViewManager.h"
#include "battleview/QuestIngameLayoutSceneController.h"
#include "battleview/cutin/CutInView.h"
#include "battleview/units/QuestMemberBase.h"
#include "resources/LayoutOf.h"
#include "tests/journeys/run/Verb.h"

namespace
{

QuestIngameLayoutSceneController& BattlePage()
{
    auto* page = Tree::FindFirst<QuestIngameLayoutSceneController>();
    if (!page)
        throw std::runtime_error("no battle is on the screen");
    return *page;
}

void Afflict(CardData& card, const StatusEffectData& data)
{
    const auto effect = std::make_shared<StatusEffectBase>();
    static_cast<StatusEffectData&>(*effect) = data;
    card.AddStatusEffect(effect);
}

void Wound(Player&, const Step&)
{
    QuestInGameModelManager& model = BattlePage().modelManager();
    model.cardDataList.at(0)->SetHp(0);

    CardData& card = *model.cardDataList.at(1);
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
                   .effectSize = 7,
                   .description = "防御が{0}%上がっている"});
    BattlePage().viewManager().members().at(1)->statusUnit().UpdateConditions(card.statusEffects()).Forget();
}

void Exhaust(Player&, const Step&)
{
    for (const auto& card : BattlePage().modelManager().cardDataList)
        card->SetHp(card->attackOrder == 0 ? 1 : 0);
}

Task<> ShowBar()
{
    const auto layout = LayoutOf<QuestInGameBarDialog>::At("misc/prefabs/page/quest_ingame/ui/bar_dialog_prefab");
    const auto bar = co_await layout.Instantiate(BattlePage().viewManager().effectView());
    bar->Init();
    co_await bar->Play();
}

Task<> Show(Step step)
{
    BattleScreen& screen = BattlePage().battle()->screen();
    QuestInGameViewManager& views = BattlePage().viewManager();
    const CardData& card = *BattlePage().modelManager().cardDataList.at(0);
    const EnemyData* enemy = BattlePage().modelManager().enemyList.front().get();
    const auto skillWith = [&](std::string moviePath)
    { return CardSkillCutIn{card.userCard->imageId, card.activeSkills().back(), {}, std::move(moviePath)}; };

    if (step.Says(0, "picture"))
        return screen.PlayCardSkillCutIn(skillWith({}));
    if (step.Says(0, "movie"))
        return screen.PlayCardSkillCutIn(skillWith(BattleAssets::SkillMoviePath(card.skillMovies.at(0))));
    if (step.Says(0, "missing-movie"))
        return screen.PlayCardSkillCutIn(skillWith(BattleAssets::SkillMoviePath("missing")));
    if (step.Says(0, "enemy"))
        return screen.PlayEnemySkillCutIn(enemy, enemy->activeSkills().at(0));
    if (step.Says(0, "stopper"))
        return screen.PlayStopperCutIn(enemy);
    if (step.Says(0, "plain"))
        return views.cutInView().StartCutInSequence("misc/prefabs/page/quest_ingame/ui/cutin/sample_cut_in_prefab", {});
    if (step.Says(0, "bar"))
        return ShowBar();
    if (step.Says(0, "new-enemies"))
        return views.RespawnEnemy();
    throw std::runtime_error("a battle has no such thing to show");
}

void CheckSpeed(Player&, const Step& step)
{
    if (Clock::Scale() != step.Number(0))
        throw std::runtime_error(fmt::format("the game runs at {} times its speed", Clock::Scale()));
}

const Verb UNNAMED[]{{"battle-wound", Wound},
                     {"battle-exhaust", Exhaust},
                     {"battle-show", [](Player&, const Step& step) { Show(step).Forget(); }},
                     {"speed", CheckSpeed}};

} // namespace
