/*
 * Carries out the steps of a battle on the screen, mostly by passing each one to the view manager,
 * the group of members, the cut-in view or the effect service. Steps that take time give back a
 * Task, and most of them carry the DestroyToken, so that they stop when this component goes. The
 * effects of a skill are prepared in one call and played in another. The rules have changed the
 * stats by then, so when playing fails the views can still be brought into line with them.
 */
#include "battleview/BattlePresenter.h"

#include "battle/Battle.h"
#include "battleview/BattleLayouts.h"
#include "battleview/LeaveBattle.h"
#include "battleview/QuestInGameViewManager.h"
#include "battleview/QuestIngameLayoutSceneController.h"
#include "battleview/cutin/CutInData.h"
#include "battleview/effects/SkillVisualEffectService.h"
#include "battleview/units/QuestCardMemberGroup.h"
#include "battleview/units/QuestEnemy.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/text/BaseText.h"
#include "engine/base/Guarded.h"
#include "engine/base/Wait.h"
#include "rules/TutorialManager.h"
#include "shell/page/Stranded.h"
#include "shell/page/YarboUiChangeSceneManager.h"

COMPONENT(BattlePresenter)

namespace
{
// Makes a list of its own, members first, so that adding the enemies does not touch the one the
// screen keeps.
std::vector<Ptr<QuestMemberBase>> AllUnits(const QuestInGameViewManager& screen)
{
    std::vector<Ptr<QuestMemberBase>> views = screen.members();
    std::ranges::copy(screen.enemies(), std::back_inserter(views));
    return views;
}

// Brings one view to the state of its stats without any effect. The requests only say what is out
// of date, and SyncChanges then shows it. The parameters are taken by value because they must last
// through each wait.
Task<> CatchUp(Ptr<QuestMemberBase> view, CancelToken ct)
{
    view->RequestUpdateHp();
    view->RequestUpdateSp();
    view->RequestSync();
    view->RequestUpdateDead();
    co_await view->SyncChanges(ct);
    co_await view->statusUnit().UpdateConditions(view->stats().statusEffects(), ct);
    co_await view->SyncChanges(ct); // by its icons a card looks frozen
}
} // namespace

void BattlePresenter::Created()
{
    // The screen is reached through _controller, which therefore has to be set before this runs.
    _skillVisualEffect->Init(Ptr(&screen()));
}

QuestInGameViewManager& BattlePresenter::screen() const
{
    return _controller->viewManager();
}

QuestEnemy& BattlePresenter::ViewOf(const EnemyData& enemy) const
{
    // The cast is not checked. It holds because target ids number the cards first and the enemies
    // after them, so an enemy's id does not lead to a card's view.
    return static_cast<QuestEnemy&>(screen().GetTargetView(enemy.targetId));
}

void BattlePresenter::SetMenuEnable(bool enable)
{
    screen().SetMenuEnable(enable);
}

Task<> BattlePresenter::ShowCardsAndButtons()
{
    return WhenAll(screen().ShowCards(true, Pace::Smooth, DestroyToken()), screen().ShowButtons(true, Pace::Smooth));
}

Task<> BattlePresenter::PlayStartBattleEffect()
{
    return screen().PlayStartBattleEffect(DestroyToken());
}

Task<> BattlePresenter::ResetAttackState()
{
    _turnText->SetText(_controller->modelManager().currentTurn);
    std::vector<Task<>> resets{screen().memberGroup().ResetState()};
    for (const auto& view : AllUnits(screen()))
    {
        view->ResetEffectFlags();
        // The most HP follow their buffs at a turn's end, which no result tells of.
        IMemberStatusUnit& status = view->statusUnit();
        status.SetMaxHp(view->stats().maxHp);
        // Sets the HP that are already displayed, not those of the stats, so nothing is shown
        // early. What changes is the proportion: 800 of 1000 is 80 percent, but two thirds once
        // the maximum is 1200. The new maximum has to be set first.
        resets.push_back(status.SetHp(status.hpDisplayedValue(), Pace::AtOnce));
    }
    return WhenAll(std::move(resets));
}

Task<> BattlePresenter::UpdateSp()
{
    std::vector<Task<>> updates;
    for (const auto& view : screen().members())
    {
        view->RequestUpdateSp();
        updates.push_back(view->SyncChanges(DestroyToken()));
    }
    return WhenAll(std::move(updates));
}

Task<> BattlePresenter::ShowTurnStartEffect()
{
    return screen().ShowTurnStartEffect(DestroyToken());
}

void BattlePresenter::PlayVoice(int voiceId)
{
    // An id of 0 or less stands for no voice.
    if (voiceId > 0)
        YarboSoundManager::Instance().PlayVoice(std::to_string(voiceId));
}

Task<> BattlePresenter::ShowMessage(std::string text)
{
    return screen().ShowMessage(std::move(text));
}

Task<> BattlePresenter::ActivateCommandSelect(bool interactable)
{
    return screen().ActivateCommandSelect(interactable, interactable);
}

void BattlePresenter::ShowSelectedSkill(const CardData& card)
{
    static_cast<QuestCardMember&>(screen().GetTargetView(card.targetId)).ShowSelectedSkill();
}

void BattlePresenter::CloseSkillSelectPanel()
{
    screen().memberGroup().CloseSkillSelectPanel();
}

void BattlePresenter::ApplyAttackOrder()
{
    screen().memberGroup().ApplyAttackOrder();
}

Task<> BattlePresenter::StartAttack(const CardData* card)
{
    return screen().memberGroup().StartAttack(card->targetId);
}

Task<> BattlePresenter::PlayCardSkillCutIn(CardSkillCutIn cutIn)
{
    // The path has to be looked at before the next line moves cutIn away. An empty one selects the
    // layout without a movie.
    const char* layout = cutIn.moviePath.empty() ? BattleLayouts::cardSkillCutIn : BattleLayouts::movieSkillCutIn;
    return screen().cutInView().StartCutInSequence(layout, std::make_shared<CardSkillCutInData>(std::move(cutIn)));
}

Task<> BattlePresenter::PlayEnemySkillCutIn(const EnemyData* enemy, std::shared_ptr<const ActiveSkill> skill)
{
    // Looked up before the wait, so that the enemy's data is not needed once the cut-in is over.
    const Ptr<QuestEnemy> view = &ViewOf(*enemy);
    co_await screen().cutInView().StartCutInSequence(BattleLayouts::enemySkillCutIn,
                                                     std::make_shared<EnemySkillCutInData>(*enemy, std::move(skill)));
    view->PlayAttack(DestroyToken()).Forget(); // while his blow sets out
}

void BattlePresenter::PrepareVisualEffects(const SkillResults& results, bool isActiveSkill)
{
    // Has to come before PlayVisualEffects, which takes no results and plays what the service
    // holds from here.
    _skillVisualEffect->PrepareVisualEffects(results, isActiveSkill, DestroyToken());
}

Task<> BattlePresenter::PlayVisualEffects()
{
    return OrCatchUp(_skillVisualEffect->PlayVisualEffects(DestroyToken()), AllUnits(screen()));
}

// Waits for the effects and, should they fail, sets the given views to their stats instead of
// letting the error end the battle's flow.
Task<> BattlePresenter::OrCatchUp(Task<> effects, std::vector<Ptr<QuestMemberBase>> views)
{
    try
    {
        // Success leaves the coroutine here, so the code below the handler runs only after a
        // failure.
        co_return co_await effects;
    }
    catch (const std::exception&)
    {
        // When the component is being destroyed, the failure is passed on as a cancellation; the
        // views must not be touched any more.
        DestroyToken().ThrowIfCancelled();
        LogEnd("The effects of a skill", std::current_exception());
    }
    // Stands after the handler because C++ does not allow co_await inside a catch block.
    std::vector<Task<>> updates;
    for (const auto& view : views)
        updates.push_back(CatchUp(view, DestroyToken()));
    co_await WhenAll(std::move(updates));
}

Task<> BattlePresenter::PlayNonExecutableSkillVisualEffect(const InGameBasicStatsBase* unit)
{
    return _skillVisualEffect->PlayNonExecutableSkillVisualEffect(unit->targetId, DestroyToken());
}

Task<> BattlePresenter::FinishAttack(const CardData* card)
{
    return screen().memberGroup().FinishAttack(card->targetId, DestroyToken());
}

Task<> BattlePresenter::Pause(double seconds, TimeKind kind)
{
    co_await Delay(seconds, kind, DestroyToken());
}

Task<> BattlePresenter::PlayTurnEndEffect(VisualEffectQueueData item)
{
    // The lambda captures nothing and takes everything as parameters. Captures would live in the
    // lambda object, which is gone when this method returns, while the coroutine may still be
    // running.
    const auto play = [](std::shared_ptr<ISkillVisualEffect> effect, ISkillVisualEffect::Result result,
                         CancelToken ct) -> Task<>
    {
        co_await effect->Prepare(std::move(result), ct);
        // Preparing can take a while; this keeps an effect from starting on a screen that was
        // closed meanwhile.
        ct.ThrowIfCancelled();
        co_await effect->Play(ct);
    };
    // Both the effect and the view below are found through the result, so the item must have one,
    // with a target.
    const auto effect = _skillVisualEffect->CreateVisualEffect(item.visualEffectId, item.result->skillType(),
                                                               SkillVisualEffectType::StatusEffect);
    // Only the unit of this item can be behind after a failure, so only its view is caught up.
    return OrCatchUp(play(effect, item.result, DestroyToken()),
                     {&screen().GetTargetView(item.result->target->targetId)});
}

Task<> BattlePresenter::PlayStopperCutIn(const EnemyData* enemy)
{
    return screen().cutInView().StartCutInSequence(BattleLayouts::stopperCutIn,
                                                   std::make_shared<StopperCutInData>(&ViewOf(*enemy)));
}

Task<> BattlePresenter::ChangeDefaultMovie(const EnemyData* enemy)
{
    return ViewOf(*enemy).ChangeDefaultMovie(DestroyToken());
}

Task<> BattlePresenter::PlayClearBattleEffect()
{
    return screen().PlayClearBattleEffect(DestroyToken());
}

Task<std::shared_ptr<const TutorialStepResponse>> BattlePresenter::UpdateTutorialClear(TutorialStepPost post)
{
    const auto answer = co_await TutorialManager::UpdateTutorialClear(TutorialDefine::QUEST_INGAME, std::move(post));
    // The caller has to expect null, which stands for an answer that was not ok.
    co_return answer.ok ? std::make_shared<TutorialStepResponse>(answer.body) : nullptr;
}

bool BattlePresenter::IsSceneChanging() const
{
    // True as soon as the current scene runs on another scheduler than this battle's page.
    return YarboUiChangeSceneManager::Instance()->CurrentSceneScheduler() != _controller->GetScheduler();
}

Task<> BattlePresenter::QuestEnd()
{
    // Leaving goes on by itself and an empty task is returned at once, so whoever awaits the end
    // of the quest does not wait for the change of page.
    Leave().Forget();
    return {};
}

Task<> BattlePresenter::Leave()
{
    // Captures a copy of the controller pointer instead of this, so the step can be called again
    // without needing the presenter. It runs once here, and LeaveIfStranded receives the same
    // step.
    const auto leave = [page = _controller] { LeaveBattle(*page->battle()); };
    leave();
    return LeaveIfStranded(_controller.Get(), leave);
}
