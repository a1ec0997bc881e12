/*
 * Holds the steps that top pages of events share: opening a due story ahead of the page, showing
 * title, period and special rate, and presenting rewards and notices on arrival. The event's id
 * comes from the page's scheduler, and GetEvent looks the row up for each use, so no method stores
 * the row. ShowArrivalRewards calls StopIfLeft around its popups, whose exception ends the chain
 * once the player leaves. WatchTotalRate instead stays active through subscriptions handed to
 * Keep.
 */
#include "event/common/EventTopPage.h"

#include "api/userdata/EventKrsUserStatus.h"
#include "api/userdata/EventSmrUserStatus.h"
#include "api/userdata/EventUserItem.h"
#include "api/userdata/UserCard.h"
#include "api/userdata/UserCardStorage.h"
#include "controls/text/BaseText.h"
#include "core/util/GameClock.h"
#include "engine/base/ComponentClass.h"
#include "home/notice/NotificationUtil.h"
#include "masterdata/Constant.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventMesStoryEpisode.h"
#include "masterdata/tables/Events.h"
#include "popup/reward/RewardListPopup.h"
#include "rules/EventCardUtil.h"
#include "rules/EventUtil.h"
#include "shell/contexts/EventContexts.h"
#include "shell/contexts/StoryContexts.h"
#include "shell/page/OpenPage.h"
#include "shell/page/Stranded.h"
#include "shell/tooltip/YarboTooltipManager.h"

COMPONENT(EventBaseTopLayoutSceneController, OnClickStory, OnClickCollection, OnClickEventDisable)

bool OpenDueEventStory(int eventId, int prologueStoryId, int epilogueStoryId, SceneSchedulerPtr topPage)
{
    // The prologue wins when both ids are set: 12 and 30 open 12, 0 and 30 open 30, and 0 and 0
    // open nothing.
    const int storyId = prologueStoryId != 0 ? prologueStoryId : epilogueStoryId;
    if (storyId == 0)
        return false;
    const auto stories = EventUtil::FindEventStory(eventId);
    // An id that the event's stories lack is logged and answered with false, as if no story were
    // due.
    const auto story = std::ranges::find(stories, storyId, &BaseDTOEventStory::id);
    if (story == stories.end())
    {
        LogWarning("event {} has no story {}", eventId, storyId);
        return false;
    }
    // The rows are taken as DTOEventMesStoryEpisode only for a Mes event, so the kind must be
    // known before the downcast. For other kinds the story's category goes into memberId.
    const bool isOfLane = EventUtil::GetKind(eventId) == EventUtil::Kind::Mes;
    OpenPage(StorySceneContext{.nextScheduler = std::move(topPage),
                               .storyType = StoryType::EVENT,
                               .storyId = storyId,
                               .memberId = isOfLane ? static_cast<const DTOEventMesStoryEpisode*>(*story)->laneId
                                                    : (*story)->categoryId,
                               .eventId = eventId},
             {.force = true, .recordHistory = false, .clearHistory = true});
    return true;
}

void EventBaseTopLayoutSceneController::OnClickStory()
{
    OpenPage(EventStorySceneContext{.eventId = GetEvent().id}, {.force = true});
}

void EventBaseTopLayoutSceneController::OnClickCollection()
{
    OpenPage(EventCollectionSceneContext{.eventId = GetEvent().id});
}

void EventBaseTopLayoutSceneController::OnClickEventDisable()
{
    YarboTooltipManager::Instance()->ShowPopTooltip(Message(Msg::COMMON_TXT_EVENT_END)).Forget();
}

void EventBaseTopLayoutSceneController::StopIfLeft()
{
    // Throws rather than returns, so that the awaiting coroutines stop as well without testing a
    // result.
    if (IsBeingLeft(this))
        throw Cancelled();
}

const DTOEvents& EventBaseTopLayoutSceneController::GetEvent() const
{
    return Master<EventsMasterAccessor>().Require(GetScheduler()->GetEventId());
}

bool EventBaseTopLayoutSceneController::IsEventEnd() const
{
    // False both before endAt and after completedAt: it marks only the time between the two.
    return DateUtil::IsBetween(GetEvent().endAt, GetEvent().completedAt, GameClock::Now());
}

void EventBaseTopLayoutSceneController::SetEventTitle()
{
    SetPageTitle(GetEvent().name);
}

Task<> EventBaseTopLayoutSceneController::LoadEventTop(int eventId)
{
    co_await NamedLayout::Instantiate({EventUtil::GetEventTopAnimationBundleName(eventId)}, _animationBg);
}

void EventBaseTopLayoutSceneController::ShowPeriod(BaseText& label, BaseText& period)
{
    constexpr const char* format = "MM/dd HH:mm";
    const DTOEvents& event = GetEvent();
    // Asked once, so that the label and the period agree even if the event ends between the two
    // calls.
    const bool isEnd = IsEventEnd();
    label.SetText(Message(isEnd ? Msg::COMMON_TXT_PERIOD_REWARD_RECEIVE : Msg::COMMON_LABEL_EVENT_DURATION));
    period.SetText((isEnd ? DateUtil::StringToDateTime(event.completedAt).Format(format)
                          : DateUtil::GetTermStringFormat(event.startAt, event.endAt, format, false)) +
                   "まで");
}

void EventBaseTopLayoutSceneController::WatchTotalRate(Ptr<BaseText> label)
{
    // Accepts whatever arguments a subject sends, since it reads the current values anew each
    // time. It captures the label and the event's id, not the page.
    const auto show = [label, eventId = GetEvent().id](const auto&...)
    {
        const int courtedMemberId = Store<EventKrsUserStatus>().GetData().favoriteMemberId;
        label->SetText(fmt::format("{}%", EventCardUtil::GetTotalSpecialRate(eventId, courtedMemberId)));
    };
    Keep(ServerObverver::UserCard::UpdateSubject.Subscribe(show));
    Keep(ServerObverver::EventUserItem::UpdateSubject.Subscribe(show));
    Keep(Store<UserCardStorage>().updateSubject.Subscribe(show));
    Keep(Store<EventKrsUserStatus>().updateSubject.Subscribe(show));
    Keep(Store<EventSmrUserStatus>().updateSubject.Subscribe(show));
    show();
}

Task<> EventBaseTopLayoutSceneController::ShowArrivalRewards(std::vector<RewardModel> rewards,
                                                             std::optional<int> joinReasonId)
{
    RewardListPopup::InitParam login{.title = Message(Msg::COMMON_LABEL_LOGIN_BONUS)};
    RewardListPopup::InitParam join{.description = Message(Msg::EVENT_EPILOGUE_REWARD)};
    RewardListPopup::InitParam others;
    // The reversed walk turns the order around within each popup: rewards A, B and C of one kind
    // are listed as C, B, A. Login is tested first, so it wins over an equal joinReasonId. Without
    // a joinReasonId the comparison with the empty optional is false, and join stays empty.
    for (const RewardModel& reward : rewards | std::views::reverse)
        (reward.reasonId == Constant::EVENT_LOGIN_BONUS_REASON_ID() ? login
         : reward.reasonId == joinReasonId                          ? join
                                                                    : others)
            .rewards.push_back(reward);

    StopIfLeft();
    if (!login.rewards.empty())
        co_await RewardListPopup::ShowRewardListPopup(login);
    StopIfLeft();
    if (!others.rewards.empty())
        co_await OpenPopup<RewardListPopup>(others);
    // The inner await yields the opened popup and the outer one waits for its closing, so the
    // caller's next step does not begin on top of it.
    if (!join.rewards.empty())
        co_await (co_await OpenPopup<RewardListPopup>(join))->WaitForCloseComplete();
    StopIfLeft();
}

Task<> EventBaseTopLayoutSceneController::ShowForcedNotices()
{
    return NotificationUtil::ShowNotificationPopupQueue(
        NotificationUtil::GetAvailableNotification("event_top_popup", GetEvent().id), DestroyToken());
}
