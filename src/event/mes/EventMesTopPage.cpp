/*
 * Builds the top page of a lane story event, from the server requests before it opens to the
 * popups that greet the player. The scheduler checks the player, gathers granted rewards in the
 * page context and fetches the player's data; the controller then fills its labels, badges and
 * buttons from the stores and master tables. A separate task shows the rewards, the forced
 * challenge popup, the notices and the lane choice one after another, while the page finishes
 * building. The lane is the shared thread: the moving picture follows the stored choice, and the
 * member display follows the lane that counts as shown.
 */
#include "api/client/AnswerChanges.h"
#include "api/endpoints/EventMesRequests.h"
#include "api/localsave/LocalSaveEventMes.h"
#include "api/userdata/EventMesUserStoryProcess.h"
#include "controls/badge/BadgeUnit.h"
#include "controls/badge/PeriodBadges.h"
#include "controls/button/BaseButton.h"
#include "controls/portrait/MemberSUnit.h"
#include "controls/text/BaseText.h"
#include "core/util/GameClock.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Wait.h"
#include "event/common/EventDisplay.h"
#include "event/common/EventPopups.h"
#include "event/common/EventTopPage.h"
#include "event/common/NextReward.h"
#include "event/mes/ConfirmVoiceGetStatusPopup.h"
#include "event/mes/MesLanes.h"
#include "event/mes/MesStoryEnding.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/Rows.h"
#include "masterdata/tables/EventMesLane.h"
#include "masterdata/tables/EventMesRewardEndTotal.h"
#include "masterdata/tables/EventMesRewardLimitedTerm.h"
#include "masterdata/tables/EventMesRewardPoint.h"
#include "masterdata/tables/Events.h"
#include "masterdata/tables/Message.h"
#include "rules/EventMesStoryUtil.h"
#include "shell/contexts/EventContexts.h"
#include "shell/contexts/GachaContexts.h"
#include "shell/page/PageScheduler.h"
#include "shell/popup/YarboUiPopupManager.h"
#include "shell/services/AppBackendManager.h"
#include "shell/tooltip/YarboTooltipManager.h"

using namespace EventMesStoryUtil;

class EventMesTopScheduler : public PageScheduler<EventMesTopSceneContext, LayoutSceneName::EVENT_MES_TOP>
{
    Task<> Prepare() override
    {
        // An event without lanes is turned away before any request is sent.
        if (!MesLanes::IsLaneEvent(GetEventId()))
            Refuse("no such event");
        // The check goes first because it can grant rewards and open a due story; the player's
        // data is fetched only after that.
        co_await EventMesUserCheckTask();
        co_await EventMesUserInfoTask();
    }

    Task<> EventMesUserCheckTask()
    {
        Context& context = GetContext();
        const auto check = co_await EventMesUserCheckRequest().Post({.eventId = context.eventId});
        if (!check.ok)
            Refuse("the server did not check the player");
        const std::vector<RewardModel>& granted = check->changes->reward;
        // Rewards are appended, not assigned, because the context may already carry some: one
        // carried and two granted make three.
        context.rewards.insert(context.rewards.end(), granted.begin(), granted.end());
        StopIfOvertaken();
        // The page handed over holds the same event and the rewards gathered so far, so they are
        // not lost when a story comes in between.
        OpenDueEventStory(context.eventId, check->prologueStoryId, check->epilougeStoryId,
                          MakePage(EventMesTopSceneContext{.eventId = context.eventId, .rewards = context.rewards}));
        StopIfOvertaken();
    }

    Task<> EventMesUserInfoTask()
    {
        // Only success is tested here; the controller reads the player's state from the stores.
        if (!(co_await EventMesUserInfoRequest().Post({.eventId = GetEventId()})).ok)
            Refuse("the server did not tell the player's data");
    }
};
PAGE(EventMesTopScheduler)

/// Of the parts of the event's moving picture, shows the one that is named like the chosen lane: "Lane3", or "Lane0"
/// before the choice.
class MesTopFigures final : public Component
{
    void Created() override
    {
        Keep(Store<EventMesUserStoryProcess>().updateSubject.Subscribe([this](const auto&) { ShowLane(); }));
        // Sets the picture at creation, without waiting for the first update of the run.
        ShowLane();
    }

    void ShowLane()
    {
        const std::string chosen = fmt::format("Lane{}", GetStrategyLaneId());
        // Every direct child is switched by its name, so a child that is not named after a lane is
        // turned off as well.
        for (Node* figures : GetNode().Children())
            figures->SetActive(figures->name == chosen);
    }
};
COMPONENT(MesTopFigures)

/// The hub of a lane story event.
class EventMesTopLayoutSceneController : public EventBaseTopLayoutSceneController
{
public:
    Ptr<BaseText> _periodLabel;
    Ptr<BaseText> _period;
    Ptr<BaseText> _toalRate;
    Ptr<BaseText> _currentRank;
    Ptr<BaseText> _currentLovePoint;
    Ptr<BaseText> _currentLoveRankText;
    Ptr<NextRewardUnit> _lovePointReward;
    Ptr<MemberSUnit> _memberSUnit;
    Ptr<BaseText> _progressEndNum;
    Ptr<NextRewardUnit> _endReward;
    Ptr<BaseButton> _rankingButton;
    Ptr<BaseButton> _rewardButton;
    Ptr<BaseButton> _questButton;
    Ptr<BaseButton> _captureButton; // to the story
    Ptr<BaseButton> _challengeButton;
    Ptr<BaseButton> _shopButton;
    Ptr<CampaignBadgeUnit> _campaignBadgeUnit;
    Ptr<BadgeUnit> _challengeBadge;
    Ptr<BadgeUnit> _voiceNewBadge;
    FIELDS(EventBaseTopLayoutSceneController, _periodLabel, _period, _toalRate, _currentRank, _currentLovePoint,
           _currentLoveRankText, _lovePointReward, _memberSUnit, _progressEndNum, _endReward, _rankingButton,
           _rewardButton, _questButton, _captureButton, _challengeButton, _shopButton, _campaignBadgeUnit,
           _challengeBadge, _voiceNewBadge)

    void OnClickQuest() { OpenPage(EventMesQuestListSceneContext{.eventId = EventId()}); }
    Task<> OnClickCapture() { return MesLanes::OpenStoryPage(EventId()); }
    void OnClickRankingInfo() { OpenRankup(EventRankupSceneContext::ListType::Rankup); }
    void OnClickReward() { OpenRankup(EventRankupSceneContext::ListType::Reward); }
    // Uses the shown lane instead of the stored choice, so the list also has a lane to open with
    // before the player has chosen.
    Task<> OnclickEndStatus() { co_await OpenPopup<MesStoryEndingListDialog>(EventId(), GetShownLane(EventId()).id); }
    Task<> OnClickShop() { return ShowEventShopPopup(EventId()); }
    Task<> OnClickBonusPointConfirm() { return ShowEventSpecialBonusPopup(EventId(), 0); }
    Task<> OnClickChallenge() { co_await ShowEventMesChallengePopup(EventId()); }

    void OnClickGacha()
    {
        OpenPage(GachaSceneContext{});
        AppBackendManager::Instance().LogActionEventClick("gacha");
    }

    Task<> OnClickConfirmVoice()
    {
        co_await Ask<ConfirmVoiceGetStatusPopup>(EventId());
        // Worked out again after the popup, as the player may have listened to the remaining
        // voices there.
        SetVoiceBadge();
    }

    Task<> OnClickBattleGraceAt()
    {
        co_await YarboTooltipManager::Instance()->ShowPopTooltip(Message(Msg::EVENT_COUNTING_RESULTS));
    }

protected:
    Task<> OnCreate() override
    {
        // Must be set before TopTask and SetButtons, which both decide by it.
        _isEventEnd = IsEventEnd();
        SetEventTitle();
        ShowPeriod(*_periodLabel, *_period);
        // Awaited before the rank, the badges and the rewards below are read from the stores.
        co_await LoadEventTop(EventId());
        // Not awaited, because it waits for the player to close popups and would hold up the rest
        // of the page.
        TopTask().Forget();

        _currentRank->SetText(EventDisplay::GetRankText(Store<EventRankingMyself>().GetEventRankingMyself().ranking));
        SetButtons();
        _campaignBadgeUnit->UpdateState(EventId());
        MesLanes::KeepChallengeBadge(*_challengeBadge, EventId());
        SetVoiceBadge();
        WatchTotalRate(_toalRate);
        // The three displays are filled side by side, and the page counts as created when the last
        // is done.
        co_await WhenAll(SetNextEndRewardForPoint(), SetNextPickupRewardForPoint(), ShowLane());
    }

private:
    int EventId() const { return GetEvent().id; }

    Task<> TopTask()
    {
        // The exchange leaves an empty list in the context, so a later build from the same context
        // does not show the rewards again.
        co_await ShowArrivalRewards(std::exchange(GetSceneContext<EventMesTopSceneContext>().rewards, {}));
        co_await ForceChallengePopup();
        co_await ShowForcedNotices();
        co_await LaneSettings();
    }

    /// Once a day, while a term runs that has rewards left.
    Task<> ForceChallengePopup()
    {
        // Takes the first term whose start and end enclose the current time; without one there is
        // no popup.
        const auto* term =
            FirstWhere(Master<EventMesRewardLimitedTermMasterAccessor>().All(EventId()),
                       [](const auto& row) { return DateUtil::IsBetween(row.startAt, row.endAt, GameClock::Now()); });
        auto& record = LocalSaveEventMes::Instance();
        if (!term || !Store<EventMesUserChallenge>().ExistTermNotCleardRewards(EventId(), term->id) ||
            record.IsOpenForceChallengePopup())
            co_return;
        // Saved before the popup opens, so leaving the page while it is up does not bring it back
        // the same day.
        record.SaveChallengePopupOpenTime();
        // The inner await opens the popup and the outer one waits until it is closed, which keeps
        // the notices and the lane choice behind it.
        co_await (co_await ShowEventMesChallengePopup(EventId()))->WaitForClose();
        StopIfLeft();
    }

    Task<> LaneSettings()
    {
        // Lane id 0 means that no lane has been chosen.
        const bool hasLane = GetStrategyLaneId() != 0;
        // Three cases: no lane after the end posts the shown lane without asking, and the answer
        // is ignored; no lane in a running event asks the player; a chosen lane asks only when its
        // run is finished and another is within reach. In the last case the end of the event does
        // not matter. Otherwise nothing happens.
        if (!hasLane && _isEventEnd)
        {
            // Either way the first lane stays the one that is shown.
            (void)co_await EventMesLaneChoiceRequest().Post(
                {.eventId = EventId(), .laneId = GetShownLane(EventId()).id});
        }
        else if (!hasLane || (IsRunFinished(EventId()) && IsRunWithinReach(EventId(), GetShownLane(EventId()).id)))
        {
            co_await OpenMemberSelectPopup();
            // The dialog may have changed the lane, so the members are drawn again.
            co_await ShowLane();
        }
    }

    Task<> OpenMemberSelectPopup()
    {
        // Waits until no popup is open, so that the lane dialog does not lie over another one; the
        // token ends the wait with the page.
        co_await Until([] { return !YarboUiPopupManager::Instance()->HasOpen(); }, DestroyToken());
        co_await Ask<MesStoryLaneSelectDialog>(EventId(), GetShownLane(EventId()).id);
    }

    Task<> ShowLane()
    {
        // The check matters after the lane dialog, when the page may already be gone; an empty
        // task is returned then.
        return Exists() ? MesLanes::ShowMembers(*_memberSUnit, EventId(), GetShownLane(EventId())) : Task<>();
    }

    Task<> SetNextEndRewardForPoint()
    {
        const auto& rows = Master<EventMesRewardEndTotalMasterAccessor>().All(EventId());
        const int cleared = Store<EventMesUserStatus>().GetData().totalClearEndCount;
        // The filter accepts every row, so the number of cleared endings alone decides which
        // reward is next.
        const auto next =
            FindNextReward(rows, &DTOEventMesRewardEndTotal::number, cleared, [](const auto&) { return true; });
        // The last row supplies the total, so the rows must be in ascending order: with 2 cleared
        // and rows 1, 3 and 5 the label gets 2 and 5. Without rows the total is 0.
        _progressEndNum->SetText(Message(Msg::COMMON_LABEL_COUNT_OF, cleared, rows.empty() ? 0 : rows.back().number));
        // When no reward is left there is no row, and an empty reward text is passed.
        return _endReward->Show(next.row ? next.row->rewards : std::string(),
                                Message(Msg::EVENT_MES_REMAINING_ENDINGS, next.remaining), next.isAllObtained);
    }

    Task<> SetNextPickupRewardForPoint()
    {
        const int points = Store<EventMesUserPoint>().GetData().point;
        _currentLovePoint->SetText(EventDisplay::GetPointText(points));
        _currentLoveRankText->SetText(Message(Msg::EVENT_MES_LOVE_RANK, GetLoveRank(EventId())));
        return _lovePointReward->ShowPointReward(Master<EventMesRewardPointMasterAccessor>().All(EventId()), points);
    }

    // Runs once while the page is built, so a button keeps its state even if the event or the
    // count of results ends while the page is open.
    void SetButtons()
    {
        // After the end the story stays open only as long as something in it is unread.
        _captureButton->SetEnable(!_isEventEnd || ExistUnReadStory(EventId()));
        _questButton->SetEnable(!_isEventEnd);
        _shopButton->SetEnable(!_isEventEnd);
        // The last battles are still being counted.
        const bool isInGrace = DateUtil::IsBetween(GetEvent().endAt, GetEvent().battleGraceAt, GameClock::Now());
        _rankingButton->SetEnable(!isInGrace);
        _rewardButton->SetEnable(!isInGrace);
        // After the end the button stays usable while at least one reward can still be collected.
        _challengeButton->SetEnable(!_isEventEnd ||
                                    Store<EventMesUserChallenge>().GetRecievableRewardsNum(EventId()) > 0);
    }

    void SetVoiceBadge() { _voiceNewBadge->SetActive(!ConfirmVoiceGetStatusPopup::IsPlayAllVoice(EventId())); }

    void OpenRankup(EventRankupSceneContext::ListType listType)
    {
        OpenPage(EventRankupSceneContext{.eventId = EventId(), .listType = listType}, {.force = true});
    }

    bool _isEventEnd = false; // when the page was built
};
COMPONENT(EventMesTopLayoutSceneController, OnClickQuest, OnClickCapture, OnClickRankingInfo, OnClickReward,
          OnclickEndStatus, OnClickShop, OnClickBonusPointConfirm, OnClickChallenge, OnClickGacha, OnClickConfirmVoice,
          OnClickBattleGraceAt)

using EventMesRewardScheduler = PageScheduler<EventMesRewardSceneContext, LayoutSceneName::EVENT_MES_REWARD_LIST>;
// The alias adds no preparation of its own, so this page makes none of the requests above.
PAGE(EventMesRewardScheduler)

/// Says what such an event rewards; its layout is all of it. Nothing leads there.
class EventMesRewardLayoutSceneController : public BaseLayoutSceneController
{
    Task<> OnCreate() override { return {}; }
};
COMPONENT(EventMesRewardLayoutSceneController)
