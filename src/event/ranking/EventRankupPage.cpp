/*
 * Opens the ranking page of an event and fills it by the event's kind. The scheduler picks a
 * layout and refuses unknown events, the layout controller loads the pictures and passes the scene
 * context to its _rankupComponent, and one of two components turns the tabs into lists. In both
 * components a tab change ends in ShowList, which reads the selected tabs afresh and calls on the
 * base class for a table or the player's own ranking. The tabs thus hold the state of the view.
 * Their indexes are cast to enums, so tab order and enum values must agree.
 */
#include "api/endpoints/EventSmrRequests.h"
#include "api/userdata/EventKrsUserStatus.h"
#include "controls/movie/IUiMovieComponent.h"
#include "controls/movie/MovieUtil.h"
#include "controls/movie/UiMovieComponentProvider.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/tab/TabControllerWithSelectionAnimation.h"
#include "controls/text/BaseText.h"
#include "core/util/StringUtil.h"
#include "engine/base/Guarded.h"
#include "engine/view/ui/Image.h"
#include "event/common/EventDisplay.h"
#include "event/krs/EventKrsFirstHalfTotalRanking.h"
#include "event/ranking/BaseRankupComponent.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventKrsMovieMember.h"
#include "masterdata/tables/Events.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/Message.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"

using EventUtil::Kind;
using StringUtil::ToPriceFormat;

// Chooses the layout by the event's kind: Krs has its own, and the rest share LAYOUT_PATH.
class EventRankupMainPageScheduler : public BaseChangeSceneTaskScheduler<EventRankupSceneContext>
{
public:
    static constexpr const char* LAYOUT_PATH = LayoutSceneName::EVENT_RANKUP;

private:
    static inline const LayoutOf<BaseLayoutSceneController> KRS_LAYOUT{LayoutSceneName::EVENT_KRS_RANKUP};

    // An id without a master row becomes None, so EventUtil::GetKind is asked about known events
    // alone.
    Kind GetKind() const
    {
        return Master<EventsMasterAccessor>().IsExistsId(GetEventId()) ? EventUtil::GetKind(GetEventId()) : Kind::None;
    }

    // None also gets the common path here; it is Prepare that turns it away.
    SceneSettingData GetSceneSettingData() const override
    {
        return {GetKind() == Kind::Krs ? KRS_LAYOUT.path : LAYOUT_PATH};
    }

    Task<> Prepare() override
    {
        if (GetKind() == Kind::None)
            Refuse("there is no such event");
        co_return;
    }
};
PAGE(EventRankupMainPageScheduler)

/// Of the lane story event and the memory-rank point event.
class RankupComponent : public BaseRankupComponent
{
public:
    // The values are tab indexes of _rewardTab, in the order of the labels that SetData passes.
    // What the two Free tabs show depends on IsSmr().
    enum class RewardType
    {
        EventPt = 0,
        Free_1 = 1, // memory ranks, or the number of endings
        Free_2 = 2, // cleared lanes, or a lane's endings
        Ranking = 3,
    };

    Ptr<BaseText> _eventLabel;
    Ptr<TabControllerWithSelectionAnimation> _rewardTab;
    FIELDS(BaseRankupComponent, _eventLabel, _rewardTab)

    void SetData(const EventRankupSceneContext& data) override
    {
        // Set before Begin, which calls ShowStanding and through it PointLabel(_kind). Otherwise
        // the label would be looked up for Kind::None.
        _kind = EventUtil::GetKind(data.eventId);
        Begin(data);
        _rewardTab->Initialize(data.rewardType, [this](int) { ShowList(); },
                               {RewardTables::PointLabel(_kind),
                                Message(IsSmr() ? Msg::EVENT_SMR_MEMORY_RANK : Msg::EVENT_MES_ENDINGS),
                                Message(IsSmr() ? Msg::EVENT_SMR_LANE_CLEAR : Msg::EVENT_MES_LANE_ENDINGS),
                                Message(Msg::COMMON_LABEL_RANKING)});
        _listTypeTab->Initialize(std::to_underlying(data.listType),
                                 [this](int)
                                 {
                                     // A new list type starts at the first reward tab. This comes
                                     // before ShowList, which reads both tabs.
                                     _rewardTab->SetTabStatus(0);
                                     ShowList();
                                 });
        ShowList();
        // Runs after the first ShowList, so the page does not wait for the memory rank.
        if (IsSmr())
            GetUserMemoryRankAsync().Forget();
    }

private:
    bool IsSmr() const { return _kind == Kind::Smr; }
    // Whatever is not the ranking counts as rewards, RelationReward included.
    bool ShowsRewards() const { return ListType(_listTypeTab->SelectedIndex()) != ListType::Rankup; }
    RewardType ShownRewardType() const { return RewardType(_rewardTab->SelectedIndex()); }

    Task<> GetUserMemoryRankAsync()
    {
        const auto answer = co_await EventMemoryRankRequest().Post({.eventId = EventId()});
        // Redraws if the memory rank table is the one on view. With another tab open a redraw
        // would make that list jump back, and the memory rank table is built anew anyway when its
        // tab is chosen.
        if (answer.ok && Exists() && ShowsRewards() && ShownRewardType() == RewardType::Free_1)
            ShowList();
    }

    void ShowStanding() override
    {
        const int rank = Store<EventRankingMyself>().GetEventRankingMyself().ranking;
        _eventLabel->SetText(RewardTables::PointLabel(_kind));
        _eventPt->SetText(ToPriceFormat(RewardTables::OwnPoints(EventId())));
        _eventRanking->SetText(rank == 0 ? "-" : ToPriceFormat(rank));
    }

    // Turns the state of the tabs into content. The ranking has no reward tabs and no info text,
    // so both are cleared before it is requested.
    void ShowList()
    {
        _rewardTab->GetNode().SetActive(ShowsRewards());
        SetInfo(ShowsRewards() ? RewardInfo() : "");
        if (!ShowsRewards())
            return ShowOwnRanking();
        switch (ShownRewardType())
        {
        case RewardType::EventPt:
            return ShowTable(RewardTables::EventPoints(EventId()));
        case RewardType::Free_1:
            return IsSmr() ? ShowTable(RewardTables::MemoryRanks(EventId()))
                           : ShowTable(RewardTables::EndingCounts(EventId()));
        case RewardType::Free_2:
            return ShowTable(IsSmr() ? RewardTables::LaneClears(EventId()) : RewardTables::LaneEndings(EventId()));
        case RewardType::Ranking:
            return ShowTable(RewardTables::Ranking(EventId()));
        }
    }

    std::string RewardInfo() const
    {
        switch (ShownRewardType())
        {
        case RewardType::EventPt:
            return Message(Msg::EVENT_REWARD_BY_POINT, RewardTables::PointLabel(_kind));
        case RewardType::Free_1:
            return Message(IsSmr() ? Msg::EVENT_SMR_REWARD_MEMORY_RANK : Msg::EVENT_MES_REWARD_ENDINGS);
        case RewardType::Free_2:
            return IsSmr() ? Message(Msg::EVENT_SMR_REWARD_LANE, RewardTables::LaneMaxLevelTitle(EventId()))
                           : Message(Msg::EVENT_MES_REWARD_LANE_ENDINGS);
        // Leaves the switch for the return below, which also serves an index outside the enum.
        case RewardType::Ranking:
            break;
        }
        return Message(Msg::EVENT_REWARD_RANKING);
    }

    Kind _kind = Kind::None;
};
COMPONENT(RankupComponent)

/// Of the boyfriend ranking event, for one member.
class KrsRankupComponent : public BaseRankupComponent
{
public:
    // Tab indexes again, but with other meanings than RewardType, although both are chosen by
    // data.rewardType.
    enum class KrsRewardType
    {
        BoyFriendPt = 0,
        BoyFriendRankup = 1,
        Composite = 2,
    };

    Ptr<BaseText> _memberName;
    Ptr<TabControllerWithSelectionAnimation> _rankupTab, _rewardTab;
    Ptr<TabControllerWithSelectionAnimation> _relationRewardTab; // the relationship, then the emotions by their ids
    OptionalPtr<EventKrsFirstHalfTotalRanking> _firstHalfTotalRanking;
    FIELDS(BaseRankupComponent, _memberName, _rankupTab, _rewardTab, _relationRewardTab, _firstHalfTotalRanking)

    void SetData(const EventRankupSceneContext& data) override
    {
        // Can come before the tabs are initialized, since ShowStanding here reads the stores and
        // the query but no tab.
        Begin(data);
        const auto showList = [this](int) { ShowList(); };
        // The context counts ranking types from 1 and the tabs count from 0: type 2 selects tab 1,
        // and both 1 and 0 select tab 0. ShowList adds the 1 back.
        _rankupTab->Initialize(std::max(data.rankupType - 1, 0), showList);
        _rewardTab->Initialize(data.rewardType, showList);
        _relationRewardTab->Initialize(data.relationRewardType, showList);
        _listTypeTab->Initialize(std::to_underlying(data.listType),
                                 [this](int)
                                 {
                                     // All three rows go back to their first tab, the hidden ones
                                     // too, so a list type that is opened again does not keep an
                                     // old choice.
                                     for (const auto& tabs : {_rankupTab, _rewardTab, _relationRewardTab})
                                         tabs->SetTabStatus(0);
                                     ShowList();
                                 });
        ShowList();
    }

private:
    static bool IsDestinyChoice() { return Store<EventKrsUserStatus>().IsDestinyChoice(); }

    void ShowStanding() override
    {
        const EventRankingMyselfModel& own = Store<EventRankingMyself>().GetEventRankingMyself();
        // During the announcement period the figures are held back until IsDestinyChoice() is
        // true: the points become a blank text and the rank is passed on as 0.
        const bool isWithheld = EventUtil::IsAnnouncementPeriod(EventId()) && !IsDestinyChoice();
        _eventPt->SetText(isWithheld ? Message(Msg::EVENT_BLANK_POINT)
                                     : EventDisplay::GetPointText(own.totalMemberPoint));
        _eventRanking->SetText(EventDisplay::GetRankText(isWithheld ? 0 : own.totalMemberRanking));
        _memberName->SetText(MemberId() == 0 ? "-" : Master<MemberMasterAccessor>().Require(MemberId()).name);
        // Repeated at each update of the standing, because Begin subscribes ShowStanding to it.
        // Nothing here waits for the result.
        if (_firstHalfTotalRanking)
            _firstHalfTotalRanking->SetData(EventId(), MemberId()).Forget();
    }

    void ShowList()
    {
        const auto listType = ListType(_listTypeTab->SelectedIndex());
        // At most one of the three rows is visible, the one that belongs to the list type.
        _rankupTab->GetNode().SetActive(listType == ListType::Rankup);
        _rewardTab->GetNode().SetActive(listType == ListType::Reward);
        _relationRewardTab->GetNode().SetActive(listType == ListType::RelationReward);
        if (listType == ListType::Rankup)
            ShowRankup(KrsRankupType(_rankupTab->SelectedIndex() + 1));
        else if (listType == ListType::Reward)
            ShowRewards(KrsRewardType(_rewardTab->SelectedIndex()));
        else
            ShowRelationRewards(_relationRewardTab->SelectedIndex());
    }

    void ShowRankup(KrsRankupType type)
    {
        // The boyfriend ranking carries no info text, so one left by another tab is emptied.
        SetInfo(type == KrsRankupType::BoyFriendRankup
                    ? ""
                    : Message(IsDestinyChoice() ? Msg::EVENT_RANKING_TOTAL_CHOSEN : Msg::EVENT_RANKING_TOTAL));
        ShowOwnRanking(type);
    }

    // Each case sets the info text together with its table, since the text of the tab before would
    // stay otherwise.
    void ShowRewards(KrsRewardType type)
    {
        switch (type)
        {
        case KrsRewardType::BoyFriendPt:
            SetInfo(Message(Msg::EVENT_REWARD_POINT));
            return ShowTable(RewardTables::MemberPoints(EventId(), MemberId()));
        case KrsRewardType::BoyFriendRankup:
            SetInfo(Message(Msg::EVENT_REWARD_BOYFRIEND_RANKING));
            return ShowTable(RewardTables::TotalRanking(EventId(), MemberId()));
        case KrsRewardType::Composite:
            SetInfo(Message(IsDestinyChoice() ? Msg::EVENT_REWARD_TOTAL_CHOSEN : Msg::EVENT_REWARD_TOTAL));
            return ShowTable(RewardTables::FirstHalfRanking(EventId(), MemberId()));
        }
    }

    /// 0 is the relationship.
    void ShowRelationRewards(int emotionId)
    {
        // No offset as with the ranking types: the tab index is the emotion id, so tab 3 asks for
        // emotion 3.
        SetInfo(Message(emotionId == 0 ? Msg::EVENT_REWARD_RELATION : Msg::EVENT_REWARD_EMOTION));
        if (emotionId == 0)
            ShowTable(RewardTables::Relationships(EventId(), MemberId()));
        else
            ShowTable(RewardTables::Emotions(EventId(), MemberId(), emotionId));
    }
};
COMPONENT(KrsRankupComponent)

/// An event's ranking and its rewards, beside its picture or the courted member.
class EventRankupLayoutSceneController : public BaseLayoutSceneController
{
public:
    Ptr<Image> _imageBg;
    OptionalPtr<Image> _leftImage;
    OptionalPtr<UiMovieComponentProvider> _uiMovieComponentProvider;
    Ptr<BaseRankupComponent> _rankupComponent;
    FIELDS(BaseLayoutSceneController, _imageBg, _leftImage, _uiMovieComponentProvider, _rankupComponent)

protected:
    // For Krs the movie is awaited before the lists are filled. For other kinds the lists come
    // first and the picture at the side follows. The background is loaded last for both.
    Task<> OnCreate() override
    {
        const EventRankupSceneContext context = GetSceneContext<EventRankupSceneContext>();
        const bool isKrs = EventUtil::GetKind(context.eventId) == Kind::Krs;
        if (isKrs)
            co_await LoadMovie(context.eventId, context.memberId);
        GuardedIn(*this, [&] { _rankupComponent->SetData(context); }); // a faulty table spoils only its own list

        if (!isKrs)
            co_await SpriteLoader::events.LoadEventLeftImage(context.eventId, _leftImage.Get());
        // Background 2 belongs to Krs outside its first half; Krs within it and the other kinds
        // take 1.
        const int background = isKrs && !EventUtil::IsFirstHalfPeriod(context.eventId) ? 2 : 1;
        co_await SpriteLoader::events.LoadEventUnderBg(context.eventId, _imageBg, background);
    }

private:
    Task<> LoadMovie(int eventId, int memberId)
    {
        // A member without a row plays no movie, and OnCreate goes on with the rest of the page.
        if (const auto* row = Master<EventKrsMovieMemberMasterAccessor>().GetTargetMovie(eventId, memberId))
            co_await _uiMovieComponentProvider->GetUiMovieComponent().PlayLoop(
                MovieUtil::MemberMovieName(memberId, row->expression), DestroyToken());
    }
};
COMPONENT(EventRankupLayoutSceneController)
