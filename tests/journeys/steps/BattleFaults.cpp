// Lets a part of the open battle fail.

#include "battle/Battle.h"
#include "battleview/BattleLayouts.h"
#include "battleview/QuestInGameViewManager.h"
#include "battleview/QuestIngameLayoutSceneController.h"
#include "battleview/cutin/CutInData.h"
#include "battleview/units/QuestEnemyHeartUnit.h"
#include "controls/animation/AnimationController.h"
#include "masterdata/tables/BaseBattleEnemy.h"
#include "shell/popup/ConnectionErrorPopup.h"
#include "tests/journeys/run/Verb.h"

namespace
{

using Page = QuestIngameLayoutSceneController;

bool Ends(const Task<>& task, double seconds)
{
    return Player::StepUntil([&] { return task.IsDone(); }, seconds);
}

constexpr auto withoutIcon = StatusCondition(399);

std::shared_ptr<StatusEffectBase> Status(StatusCondition condition)
{
    const auto status = std::make_shared<StatusEffectBase>();
    status->condition = condition;
    status->reason = StatusReason::ActiveSkill;
    return status;
}

/// It only leads to the title, and what lies under it is to be looked at.
void DropDownloadError(Player& player)
{
    player.Do(R"(wait "タイトルへ")");
    Tree::FindFirst<ConnectionErrorPopup>()->GetNode().SetActive(false);
}

/// One that is given the data of another kind, and one that is cancelled while it plays.
void CutIn(Player&, Page& page)
{
    CutInView& layer = page.viewManager().cutInView();
    const auto isEmpty = [&] { return Player::StepUntil([&] { return layer.GetNode().Children().empty(); }, 0.1); };

    const auto wrongData = std::make_shared<StopperCutInData>(nullptr);
    Require(Ends(layer.StartCutInSequence(BattleLayouts::cardSkillCutIn, wrongData), 1), "it should fail at once");
    Require(isEmpty(), "a cut-in that has failed stays over the battle");

    CancelSource stop;
    const Task<> cutIn =
        layer.StartCutInSequence("misc/prefabs/page/quest_ingame/ui/cutin/sample_cut_in_prefab", {}, stop.Token());
    Require(!Ends(cutIn, 0.3) && !isEmpty(), "it should be playing");
    stop.Cancel();
    Require(isEmpty(), "a cut-in that was cancelled stays over the battle");
}

/// Two blows that leave the first card with 777 HP and fell the second, while the third freezes. The first fails, so
/// nothing else shows.
void Effect(Player& player, Page& page)
{
    QuestInGameModelManager& model = page.modelManager();
    EnemyData& enemy = *model.enemyList.front();
    SkillResults results;
    for (const int hp : {777, 0})
    {
        CardData& card = *model.cardDataList.at(results.size());
        const auto& skill = enemy.activeSkills().front();
        SkillCommand command;
        command.executeId = static_cast<int>(results.size());
        results.push_back(std::make_shared<SkillResult>(SkillResult{.command = command,
                                                                    .owner = &enemy,
                                                                    .target = &card,
                                                                    .skill = skill,
                                                                    .skillEffect = skill->branchData[0].effects[0],
                                                                    .result = true,
                                                                    .hpChanges = hp - card.hp()}));
        card.SetHp(hp);
    }
    results.front()->addedStatusEffects = {Status(withoutIcon)};
    model.cardDataList.at(2)->AddStatusEffect(Status(StatusCondition::Freeze));

    BattleScreen& screen = page.battle()->screen();
    screen.PrepareVisualEffects(results, true);
    Require(Ends(screen.PlayVisualEffects(), 10), "the effects do not end");
    DropDownloadError(player);
}

/// An effect that it has no motion for, and a motion that never tells its end.
void Heart(Player&, Page& page)
{
    auto& heart = *page.GetNode().GetInChildren<QuestEnemyHeartUnit>();
    Require(heart.PlayHeartAnimation(19999).IsDone(), "an unknown effect is waited for");

    const Task<> beat = heart.PlayHeartAnimation(10001);
    Screen::Each(
        [&](Node& node)
        {
            if (auto* animation = node.Get<AnimationController>(); animation && animation->GetAnimator().Has("10001"))
                animation->GetAnimator().Play("loop");
        });
    Require(!Ends(beat, 2.8) && Ends(beat, 0.4), "the wait should end after three seconds");
}

/// The first enemy's next phase gets a movie that the table of light lines does not know.
void LightLine(Player&, Page& page)
{
    const BaseDTOBattleEnemy& next = page.modelManager().enemyList.front()->nextStopper().dtoBattleEnemy;
    const_cast<BaseDTOBattleEnemy&>(next).stopperMovie = "wink";
}

/// In the open menu, the list of the third card.
void StatusIcon(Player& player, Page& page)
{
    page.modelManager().cardDataList.at(2)->AddStatusEffect(Status(withoutIcon));
    player.Do("tap Member3");
    DropDownloadError(player);
}

void Break(Player& player, const Step& step)
{
    static const std::map<std::string, void (*)(Player&, Page&)> faults{{"cut-in", CutIn},
                                                                        {"effect", Effect},
                                                                        {"heart", Heart},
                                                                        {"light-line", LightLine},
                                                                        {"status-icon", StatusIcon}};
    faults.at(step.Word(0))(player, *Tree::FindFirst<Page>());
}

const Verb UNNAMED[]{{"battle-break", Break}};

} // namespace
