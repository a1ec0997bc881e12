/*
 * Supplies two steps of the result sequence: one for the event's points with its rewards and flash
 * battle, and one for the story gauge of the lane that was played. Both read the finished battle
 * from the controller's model manager and prepare in Init what Show then plays. Skippable
 * animations run through the sequence behaviour, and after each of them the final values are set
 * outright, so that a skip and a full run end in the same picture. The next button comes last and
 * carries the way out. Both steps share the member movie of the sequence: the first pauses it
 * under the flash battle view, the second loads another member into it.
 */
#include "controls/animation/AnimationController.h"
#include "controls/gauge/CommonGauge.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/text/BaseText.h"
#include "core/corelib/DateTimeUtil.h"
#include "core/util/GameClock.h"
#include "core/util/IListExtensions.h"
#include "engine/base/AtExit.h"
#include "event/common/CommonEventPointContent.h"
#include "event/common/NextReward.h"
#include "event/smr/flash/FlashBattle.h"
#include "event/smr/lane/Lanes.h"
#include "event/smr/result/SmrFlashBattleEventView.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventSmrFlashbattleCostume.h"
#include "masterdata/tables/EventSmrQuestLane.h"
#include "masterdata/tables/EventSmrQuestStorygauge.h"
#include "masterdata/tables/EventSmrRewardPoint.h"
#include "masterdata/tables/EventSmrStory.h"
#include "popup/reward/RewardListPopup.h"
#include "result/InGameResultConstants.h"
#include "result/page/InGameResultLayoutSceneController.h"
#include "result/page/QuestSequenceBehaviour.h"
#include "result/popup/InGameResultStoryPopup.h"
#include "result/view/InGameResultBasicEffectView.h"
#include "result/view/ResultMemberMovieUnit.h"

using NextButtonType = QuestSequenceBehaviour::NextButtonType;

namespace
{

// The common effect view with a layout of this event's own.
const LayoutOf<InGameResultBasicEffectView> SMR_GET_RARE_DROP_VIEW{
    "misc/prefabs/page/ingame_result/view/smr/smrgetraredropview_prefab"};

} // namespace

/// The event's points, then the rewards that deserve a popup, and last a flash battle that has begun.
class SmrEventPointContent : public CommonEventPointContent
{
public:
    Ptr<NextRewardUnit> _nextReward;
    FIELDS(CommonEventPointContent, _nextReward)

    Task<> Init() override
    {
        const auto& rewards = Master<EventSmrRewardPointMasterAccessor>().All(controller->context.eventId);
        return WhenAll(CommonEventPointContent::Init(),
                       _nextReward->ShowPointReward(rewards, controller->modelManager.eventBattleResult.afterPoint));
    }

    // Everything runs in sequence, because each popup or view waits for the player before the next
    // may open. The next button comes at the very end, so the page cannot be left through it while
    // something is still to be shown.
    Task<> Show() override
    {
        co_await BaseContent::Show();
        co_await sequenceBehaviour->PlaySkippable([this](CancelToken skip) { return ShowAnimations(skip); });
        // Runs after a skip as well as after the full animation, and sets the points to their end
        // state.
        FinalizeEventPointsAnimation();
        co_await FinalizeRewardsAnimation();

        co_await ShowRewardPopups();
        co_await ShowGetRareDrop();
        const auto& event = *controller->modelManager.smrEvent;
        // The time is compared only now, after the popups: a battle that has run out while the
        // player was reading is no longer announced.
        if (event.flashBattleOccur && DateTimeUtil::TimeDiffForSecond(GameClock::Now(), event.flashBattleExpireAt) > 0)
            co_await ShowFlashBattleEvent();

        // A finished lane goes before the stage's kind, so a flash battle that also reports the
        // lane as finished leaves by the quest's way. In the last case no action is given, and the
        // sequence just moves on.
        if (event.isLaneMax)
            co_await sequenceBehaviour->ShowNextButton(NextButtonType::OkButton,
                                                       [this] { controller->navigator.SmrQuestEnd(); });
        else if (controller->modelManager.stageKind == StageKind::SmrFlashBattle)
            co_await sequenceBehaviour->ShowNextButton(NextButtonType::OkButton,
                                                       [this] { controller->navigator.SmrFlashBattleEnd(); });
        else
            co_await sequenceBehaviour->ShowNextButton(NextButtonType::TapScreenRight);
    }

private:
    Task<> ShowAnimations(CancelToken skip)
    {
        co_await ShowEventPointsAnimation(skip);
        co_await ShowRewardsAnimation(skip);
    }

    std::vector<RewardModel> RewardsOf(int reasonId) const
    {
        // Filters a copy, since the model's list is read again for the other reasons. With rewards
        // for the reasons 7, 9 and 7, asking for 7 gives two and leaves the model's three
        // untouched.
        std::vector<RewardModel> rewards = controller->modelManager.rewards;
        std::erase_if(rewards, [&](const RewardModel& reward) { return reward.reasonId != reasonId; });
        return rewards;
    }

    // Opens nothing for an empty list, so callers need not check. The arguments are taken by value
    // because they have to outlive the wait for the popup.
    Task<> ShowRewards(std::vector<RewardModel> rewards, std::string title, std::string description)
    {
        // The callers come here after other waits, during which the page may have been closed.
        DestroyToken().ThrowIfCancelled();
        if (!rewards.empty())
            co_await RewardListPopup::ShowRewardListPopup({.title = title,
                                                           .description = description,
                                                           .rewards = rewards,
                                                           .statusType = DisplayStatusType::MIN_STATUS});
    }

    Task<> ShowRewardPopups()
    {
        using namespace InGameResultConstants;
        const std::string title = Message(Msg::COMMON_TXT_REWARD_CONFIRM);
        co_await ShowRewards(RewardsOf(REWARD_REASON_EVENT_LANE_CLEAR), title, Message(Msg::EVENT_LANE_CLEAR_REWARD));
        co_await ShowRewards(RewardsOf(REWARD_REASON_EVENT_CHALLENGE), title, Message(Msg::EVENT_CHALLENGE_REWARD));
    }

    Task<> ShowGetRareDrop()
    {
        const auto rewards = RewardsOf(InGameResultConstants::REWARD_REASON_EVENT_SMR_RARE_DROP);
        // Checked before the effect view opens, which would otherwise celebrate a drop that did
        // not happen.
        if (rewards.empty())
            co_return;
        co_await Ask(SMR_GET_RARE_DROP_VIEW);
        co_await ShowRewards(rewards, Message(Msg::EVENT_RARE_DROP), {});
    }

    Task<> ShowFlashBattleEvent()
    {
        const auto& event = *controller->modelManager.smrEvent;
        const auto* costume = Master<EventSmrFlashbattleCostumeMasterAccessor>().Find(controller->context.eventId,
                                                                                      event.flashBattleMemberId);
        // Copied out of the sequence, so that neither the callback nor the line after the wait has
        // to go through this content.
        const Ptr<ResultMemberMovieUnit> behind = sequenceBehaviour->movieUnit;
        // The member's movie pauses only when the view calls onShow, and so keeps moving until the
        // view has really appeared.
        co_await Ask<SmrFlashBattleEventView>({.memberId = costume->id,
                                               .costume = costume->directionCostume,
                                               .movieId = costume->movieId,
                                               .eventExpireAt = event.flashBattleExpireAt,
                                               .onShow = [behind] { behind->Pause(); }});
        behind->Resume();
    }
};
COMPONENT(SmrEventPointContent)

/// The lane's story gauge, before one of its members. Each step that it passes has released a story.
class SmrStoryProgressContent : public BaseContent
{
public:
    Ptr<BaseText> _laneName;
    Ptr<BaseText> _gain;
    Ptr<CommonGauge> _storyGauge;
    Ptr<AnimationController> _storyGetAnimationController;
    Ptr<AnimationController> _gaugeMaxAnimationController;
    FIELDS(BaseContent, _laneName, _gain, _storyGauge, _storyGetAnimationController, _gaugeMaxAnimationController)

    Task<> Init() override
    {
        _laneName->SetText(Lane().laneName);
        _gain->SetText(fmt::format("+{}", Event().acquireExperience));
        // Starts from the experience before this battle, so that Show can let the gain run in.
        _storyGauge->SetValue(GaugeAt(Event().previousExperience()));
        // Drawn once and kept, because Show has to load the same member whose movie is downloaded
        // here.
        _laneMemberId = IListExtensions::Random(Lanes::GetMemberIds(Lane()));
        return ResultMemberMovieUnit::DownloadMemberMovie(_laneMemberId, Lane().ingameResultCostume, DestroyToken());
    }

    Task<> Show() override
    {
        const Ptr<ResultMemberMovieUnit> movie = sequenceBehaviour->movieUnit;
        // The movie unit still shows the member of the step before. It is stopped, loaded anew and
        // started before this content appears, so that the gauge comes up in front of a member of
        // the lane.
        co_await movie->Stop(DestroyToken());
        co_await movie->Load(_laneMemberId, Lane().ingameResultCostume,
                             ResultMemberMovieUnit::MemberMoviePosition::Center, DestroyToken());
        co_await movie->Play(false, DestroyToken());
        co_await BaseContent::Show();
        co_await ShowStoryGauge();
        co_await sequenceBehaviour->ShowNextButton(NextButtonType::OkButton, [this] { OnClickNext().Forget(); });
    }

private:
    // This content needs a result that carries the event's data and a lane; both are dereferenced
    // directly.
    const InGameResultModelManager::SmrEventData& Event() const { return *controller->modelManager.smrEvent; }
    const DTOEventSmrQuestLane& Lane() const { return *Event().lane; }
    int EventId() const { return controller->context.eventId; }
    float GaugeAt(int experience) const { return Lanes::GetStoryGauge(EventId(), Lane().id, experience); }

    const DTOEventSmrStory* GetReleasedStory() const
    {
        // Only the first released story is offered, even when the battle has released several.
        // Null means that there is none, which sends OnClickNext straight to the quest's end.
        const std::vector<int>& ids = controller->modelManager.eventBattleResult.releaseStoryId;
        return ids.empty() ? nullptr : Master<EventSmrStoryMasterAccessor>().Find(EventId()).Find(ids.front());
    }

    Task<> ShowStoryGauge()
    {
        co_await sequenceBehaviour->PlaySkippable([this](CancelToken skip) { return FillGauge(skip); });
        // Sets the end state whether or not the filling was skipped, and clears away the
        // celebration that Celebrate may have left on screen.
        _storyGauge->SetValue(GaugeAt(Event().totalExperience));
        _storyGetAnimationController->GetNode().SetActive(false);
        _gaugeMaxAnimationController->GetNode().SetActive(false);
        // After a skip the story is offered at once, without waiting for the button. After a full
        // run, or without a story, the player presses the button first.
        if (!_hasFilled && GetReleasedStory())
            OnClickNext().Forget();
    }

    // Fills the gauge once for each step that was passed, and then up to the rest. With steps at
    // 100, 300 and 600 and a gain from 50 to 400, it fills and celebrates at 100 and at 300, and
    // ends part of the way to 600. The steps have to come in rising order, since one that follows
    // a higher one would be passed over.
    Task<> FillGauge(CancelToken skip)
    {
        const int total = Event().totalExperience;
        int shown = Event().previousExperience();
        for (const auto* step : Master<EventSmrQuestStorygaugeMasterAccessor>().GetByLaneId(EventId(), Lane().id))
            if (shown < step->totalStoryGaugeExperience && step->totalStoryGaugeExperience <= total)
            {
                co_await FillTo(1, skip);
                co_await Celebrate(skip);
                shown = step->totalStoryGaugeExperience;
                // Puts the full gauge back to where the next step begins, so that the next filling
                // starts from there.
                _storyGauge->SetValue(GaugeAt(shown));
            }
        // At exactly 0 or 1 the gauge already stands where it belongs, and another call would only
        // play the rising sound over a gauge that does not move.
        if (GaugeAt(total) > 0 && GaugeAt(total) < 1)
            co_await FillTo(GaugeAt(total), skip);
        // Not reached when a wait above is cancelled, which is how ShowStoryGauge recognises a
        // skip.
        _hasFilled = true;
    }

    /// The whole gauge takes a second.
    Task<> FillTo(float value, CancelToken skip)
    {
        YarboSoundManager::Instance().PlaySe("se_rise");
        // The distance serves as the time in seconds, which keeps the speed even: from 0.25 to 1
        // takes 0.75 seconds.
        return _storyGauge->ValueTo(value, std::abs(value - _storyGauge->GetValue()), skip);
    }

    Task<> Celebrate(CancelToken skip)
    {
        _gaugeMaxAnimationController->GetNode().SetActive(true);
        YarboSoundManager::Instance().PlaySe("se_up");
        // The full gauge has half a second to itself before the story sign appears. This wait
        // takes the destroy token, so a tap does not cut it short.
        co_await Delay(0.5, DestroyToken());
        _storyGetAnimationController->GetNode().SetActive(true);
        co_await _storyGetAnimationController->WaitForEnd(skip);
    }

    // Comes from the next button and, after a skip, from ShowStoryGauge. With a released story it
    // opens the popup, and without one it leaves the result.
    Task<> OnClickNext()
    {
        // Both callers may come close together, and the button can be tapped again. One popup at a
        // time is enough, and none may open once a change of scene is under way.
        if (_isPopupOpened || controller->modelManager.isSceneChangeRequested)
            co_return;
        const DTOEventSmrStory* story = GetReleasedStory();
        if (!story)
            co_return controller->navigator.SmrQuestEnd();

        _isPopupOpened = true;
        // Clears the flag however the wait ends, by an exception too, so that the button can open
        // the story again.
        const AtExit opened([this] { _isPopupOpened = false; });
        co_await Ask<InGameResultStoryPopup>(
            controller, Message(Msg::STORY_READ_RELEASED, story->storyTitle),
            FlashBattle::IsFlashBattleOretuccurring() ? Message(Msg::EVENT_FLASH_BATTLE_WARNING) : std::string());
    }

    int _laneMemberId = 0;
    bool _hasFilled = false; // false after a skip
    bool _isPopupOpened = false;
};
COMPONENT(SmrStoryProgressContent)
