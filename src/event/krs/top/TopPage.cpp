/*
 * Prepares and runs the top page of the event. The scheduler checks the player in and fetches the
 * state before the page is built, and collects the arrival rewards in the page's context. The
 * controller then draws everything from the stores and the context, and starts the arrival
 * sequence: choosing a member if needed, a prologue, tips, the new day, rewards and notices. A
 * timer refreshes the special date and the backgrounds each second. The current member lives in
 * the context, and the arrival sequence watches it to learn that a choice was made.
 */
#include "api/client/AnswerChanges.h"
#include "api/endpoints/EventKrsRequests.h"
#include "api/localsave/LocalSaveEventKrs.h"
#include "api/localsave/LocalSaveTips.h"
#include "api/userdata/EventUserItem.h"
#include "controls/animation/AnimationController.h"
#include "controls/badge/BadgeUnit.h"
#include "controls/badge/PeriodBadges.h"
#include "controls/button/BaseButton.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "core/corelib/DateTimeUtil.h"
#include "core/util/GameClock.h"
#include "engine/base/Animator.h"
#include "engine/base/AtExit.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Image.h"
#include "event/common/EventPopups.h"
#include "event/common/EventTopPage.h"
#include "event/krs/KrsClock.h"
#include "event/krs/KrsUtil.h"
#include "event/krs/top/EventKrsMemberPanel.h"
#include "event/krs/top/EventKrsProposal.h"
#include "event/ranking/RankupQuery.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventItem.h"
#include "masterdata/tables/EventKrsMember.h"
#include "masterdata/tables/EventKrsRelationship.h"
#include "masterdata/tables/EventKrsStory.h"
#include "masterdata/tables/Events.h"
#include "popup/confirm/MemberSelectConfirmPopup.h"
#include "popup/event/GoToEventTop.h"
#include "popup/member/MemberSelectPopup.h"
#include "popup/reward/RewardListPopup.h"
#include "resources/ResourceManager.h"
#include "rules/EventUtil.h"
#include "shell/contexts/EventContexts.h"
#include "shell/contexts/GachaContexts.h"
#include "shell/contexts/HomeContexts.h"
#include "shell/page/PageScheduler.h"
#include "shell/page/YarboUiChangeSceneManager.h"
#include "shell/popup/YarboUiPopupManager.h"
#include "shell/services/AppBackendManager.h"
#include "shell/tooltip/TipsTooltip.h"
#include "shell/tooltip/YarboTooltipManager.h"
#include "story/StoryUtil.h"

class EventKrsTopScheduler : public PageScheduler<EventKrsTopSceneContext, LayoutSceneName::EVENT_KRS_TOP>
{
    Task<> Prepare() override
    {
        const int eventId = GetContext().eventId;
        if (!KrsUtil::IsKrsEvent(eventId))
            Refuse(fmt::format("there is no boyfriend ranking event {}", eventId));
        // The check-in comes before the request for the player's state, since it is what lets him
        // into the event.
        co_await EventKrsUserCheckTask(eventId);
        if (!(co_await EventKrsUserInfoRequest().Post({.eventId = eventId})).ok)
            Refuse("the player's state in the event is not known");
    }

    Task<> EventKrsUserCheckTask(int eventId)
    {
        // A result confirmed earlier is reported as a read epilogue.
        const auto answer = co_await EventKrsUserCheckRequest().Post(
            {.eventId = eventId, .isReadEpilogue = Store<EventKrsUserStatus>().IsResultConfirm()});
        if (!answer.ok)
            Refuse("the player was not let into the event");

        const DateTime end = DateUtil::StringToDateTime(Master<EventsMasterAccessor>().Require(eventId).endAt);
        // With less than a second left the event counts as over. Someone who has chosen a member
        // is still let in to see the results; someone without one is told and turned away.
        if (DateTimeUtil::TimeDiffForSecond(GameClock::Now(), end) < 1 &&
            answer->event_krs_user_status.favoriteMemberId == 0)
        {
            EventUtil::TellItIsOver().Forget();
            Refuse("the event has ended without the player");
        }
        // Added to the list, not put in its place: after a destiny choice the context already
        // carries rewards that were not shown yet.
        std::ranges::copy(answer->changes->reward, std::back_inserter(GetContext().rewards));
    }
};
PAGE(EventKrsTopScheduler)

/// Tells that a new day has begun, on which the relationship starts anew.
class EventKrsRelationShipReset : public Component
{
public:
    Ptr<AnimationController> _relationShipResetController;
    Ptr<Image> _period;
    Ptr<Image> _day1;
    Ptr<Image> _day2;
    FIELDS(Component, _relationShipResetController, _period, _day1, _day2)

    Task<> Play(const KrsUtil::DayChange& change)
    {
        GetNode().SetActive(true);
        SetLabel(*_day1, "day", change.previousDay);
        SetLabel(*_day2, "day", change.day);
        // The period label is set only if the change brings a new period, and the same test
        // selects the animation below.
        if (change.period)
            SetLabel(*_period, "period", *change.period);
        _relationShipResetController->GetAnimator().Play(change.period ? "Relationship_reset" : "Relationship_reset2");
        return _relationShipResetController->WaitForEnd();
    }

private:
    static void SetLabel(Image& label, std::string_view word, int number)
    {
        // The word and number form the picture's name, so "day" and 2 load "day_2". The loading is
        // not waited for.
        SpriteLoader::LoadImageFromAssetBundlePath("common/textures/05_txt", fmt::format("{}_{}", word, number), &label)
            .Forget();
    }
};
COMPONENT(EventKrsRelationShipReset)

/// The hub of the boyfriend ranking event.
class EventKrsTopLayoutSceneController : public EventBaseTopLayoutSceneController
{
public:
    Ptr<KrsClock> _clock;
    Ptr<Node> _animationFront;
    Ptr<EventKrsMemberPanel> _memberPanel;
    Ptr<EventKrsProposal> _proposal;
    Ptr<EventKrsRelationShipReset> _relationShipReset;
    Ptr<Node> _blockLayer;
    Ptr<BaseText> _priordLabel;
    Ptr<BaseText> _priord;
    Ptr<BaseText> _toalRate;
    Ptr<Node> _questEnable;
    Ptr<BaseButton> _questBtn;
    Ptr<BaseButton> _rankingBtn;
    Ptr<BaseButton> _rewardBtn;
    Ptr<BaseButton> _shopButton;
    Ptr<BaseButton> _memberChangeBtn;
    Ptr<CampaignBadgeUnit> _campaignBadgeUnit;
    Ptr<BadgeUnit> _collectionTicketNumber;
    Ptr<Image> _iconLottery;
    Ptr<BaseText> _valueLottery;
    FIELDS(EventBaseTopLayoutSceneController, _clock, _animationFront, _memberPanel, _proposal, _relationShipReset,
           _blockLayer, _priordLabel, _priord, _toalRate, _questEnable, _questBtn, _rankingBtn, _rewardBtn, _shopButton,
           _memberChangeBtn, _campaignBadgeUnit, _collectionTicketNumber, _iconLottery, _valueLottery)

    void OnClickQuest() { OpenPage(EventKrsQuestListSceneContext{.eventId = EventId(), .memberId = MemberId()}); }
    Task<> OnClickShop() { return ShowEventShopPopup(EventId()); }
    Task<> OnClickBonusPointConfirm() { return ShowEventSpecialBonusPopup(EventId(), MemberId()); }

    // Ranking and rewards share one page; the flag decides which of its two lists opens.
    void OnClickRankingRewardInfo(bool isRanking)
    {
        using ListType = EventRankupSceneContext::ListType;
        OpenPage(EventRankupSceneContext{.eventId = EventId(),
                                         .listType = isRanking ? ListType::Rankup : ListType::Reward,
                                         .memberId = MemberId(),
                                         .rankupType = std::to_underlying(KrsRankupType::BoyFriendRankup)},
                 {.force = true});
    }

    void OnClickGacha()
    {
        OpenPage(GachaSceneContext{});
        AppBackendManager::Instance().LogActionMypageClick("gacha");
    }

    // During counting the message names the time of the results; in any other period it says that
    // the event is over.
    Task<> ShowCountingMessage()
    {
        co_await YarboTooltipManager::Instance()->ShowPopTooltip(
            EventUtil::IsCountingPeriod(EventId())
                ? Message(Msg::EVENT_COUNTING_RANKING, KrsUtil::GetResultTime(EventId()))
                : Message(Msg::COMMON_TXT_EVENT_END));
    }

    Task<> OnClickChangeMember()
    {
        // Read once before the loop, so the kind of choice cannot switch while a popup is open.
        const bool isLoveChoicePeriod = EventUtil::IsSecondHalfPeriod(EventId());
        // Only the second half can go round again: declining the confirmation leads back to the
        // selection. In the first half a choice is sent at once without a question.
        for (;;)
        {
            const auto chosen = co_await Ask<MemberSelectPopup>(MemberChoice(isLoveChoicePeriod));
            if (!chosen || chosen->empty())
                break;
            if (!isLoveChoicePeriod)
                co_return co_await ChangeMember(chosen->front());
            if (co_await Ask<MemberSelectConfirmPopup>({.memberId = chosen->front(),
                                                        .title = Message(Msg::EVENT_DESTINY_CONFIRM_TITLE),
                                                        .message = Message(Msg::EVENT_DESTINY_CONFIRM),
                                                        .notice = Message(Msg::EVENT_DESTINY_CONFIRM_NOTICE)}))
                co_return co_await ChooseDestiny(chosen->front());
        }
        // Closing the selection is harmless if a first-half member is already set. In the other
        // cases the page cannot be used without a choice, so the player is taken to his own page.
        if (EventUtil::IsFirstHalfPeriod(EventId()) && MemberId() != 0)
            co_return;
        co_await ShowRewards(); // they were paid on arrival
        // The page changes only when no popup is open any more, including those that showed the
        // rewards.
        co_await Until([] { return !YarboUiPopupManager::Instance()->HasOpen(); }, DestroyToken());
        OpenPage(MyPageSceneContext{}, {.force = true});
    }

    Task<> OnClickReleaseCollectionPhoto()
    {
        // Spends all tickets that can be used in a single request. With none to draw, the button
        // simply opens the collection.
        const int quantity = KrsUtil::CountPhotosToDraw(EventId());
        if (quantity < 1)
            co_return OnClickCollection();
        const auto answer = co_await EventKrsCollectionphotoDrawRequest().Post(
            {.eventId = EventId(),
             .consumeItem = {.itemId = KrsUtil::GetPhotoTicketId(EventId()), .quantity = quantity}});
        if (!answer.ok)
            co_return;
        UpdateEventUserItem();
        if (!answer->changes->reward.empty())
            co_await RewardListPopup::ShowRewardListPopup({.rewards = answer->changes->reward});
        // The reward popup may have outlasted the page; then the collection must not be opened
        // from here.
        StopIfLeft();
        if (!answer->reward_collection_id.empty())
            OpenPage(
                EventCollectionSceneContext{.eventId = EventId(), .newReleasePhotoIds = answer->reward_collection_id},
                {.recordHistory = false, .preload = false});
    }

    // While _keepsBack is set, going back does nothing, so the news of the day cannot be skipped.
    Task<> OnClickBack() override { return _keepsBack ? Task<>() : BaseLayoutSceneController::OnClickBack(); }

protected:
    Task<> OnCreate() override
    {
        // Must come first, as MemberId reads this value and nearly everything below depends on it.
        // The scheduler has already fetched the player's state.
        Context().currentMemberId = Store<EventKrsUserStatus>().GetData().favoriteMemberId;
        SetEventTitle();
        ShowPeriod(*_priordLabel, *_priord);
        ShowEntries();
        UpdateEventUserItem();
        // Keep ties the subscription to the page, whose pointer the callback holds.
        Keep(ServerObverver::EventUserItem::UpdateSubject.Subscribe([this](const auto&) { UpdateEventUserItem(); }));
        // Background and member are ready before the arrival sequence starts.
        co_await WhenAll(LoadEventTop(EventId()), UpdateMemberInfo());
        WatchTotalRate(_toalRate);

        OpenForcePopup().Forget();
        // Runs beside the arrival sequence and depends on it: the proposal may wait until ShowTips
        // there has marked the tips as read.
        _proposal->Show(EventId(), MemberId(), tipsCategoryId).Forget();
        _memberPanel->PlayKareshiRangeVoice();
        Every(1,
              [this]
              {
                  _memberPanel->LoadSpecialDate();
                  // A slow load is not overtaken by the next second's call. ShowLayer ignores an
                  // unchanged path, so the repetition replaces a background only when the time of
                  // the event asks for another.
                  if (_loadingTop.IsDone())
                      (_loadingTop = LoadEventTop(EventId())).Forget();
              });
    }

    Task<> LoadEventTop(int eventId) override
    {
        co_await ShowLayer(_animationBg, &_backBgAssetPath, KrsUtil::GetTopLayerPath(eventId));
        co_await _clock->Show(Store<EventKrsUserMember>().IsSpecialDateProcessing(MemberId()));
        const std::string front = KrsUtil::GetTopLayerPath(eventId, "_front");
        // The front layer is optional. Where the bundle has none, the empty path removes the one
        // shown before.
        co_await ShowLayer(_animationFront, &_frontBgAssetPath,
                           ResourceManager::IsAssetBundleExists(front) ? front : "");
    }

private:
    EventKrsTopSceneContext& Context() const { return GetSceneContext<EventKrsTopSceneContext>(); }
    int EventId() const { return Context().eventId; }
    int MemberId() const { return Context().currentMemberId; }
    static bool IsDestinyChoice() { return Store<EventKrsUserStatus>().IsDestinyChoice(); }

    // ---- What the page shows ----

    void ShowEntries()
    {
        const int eventId = EventId();
        for (const auto& button : {_rankingBtn, _rewardBtn})
        {
            // During counting the two buttons are visible but disabled. During the announcement
            // they are hidden from players without a destiny choice.
            button->SetEnable(!EventUtil::IsCountingPeriod(eventId));
            button->SetVisible(!EventUtil::IsAnnouncementPeriod(eventId) || IsDestinyChoice());
        }
        // This leaves the button off in the second half; ForceSelectMember turns it on again if
        // the choice there came to nothing.
        _memberChangeBtn->SetEnable(EventUtil::IsFirstHalfPeriod(eventId));
        _shopButton->SetEnable(!IsEventEnd());
        _questEnable->SetActive(!IsEventEnd());
        _campaignBadgeUnit->UpdateState(eventId);
    }

    Task<> UpdateMemberInfo()
    {
        // A quest is opened for a member, so the button stays off while the id is 0.
        _questBtn->SetEnable(MemberId() != 0);
        return _memberPanel->UpdateMemberInfo(EventId(), MemberId());
    }

    void UpdateEventUserItem()
    {
        // The number on the badge and the lottery tickets below are separate counts; both are read
        // again whenever the event items change.
        BadgeUtil::SetNumberBadge(*_collectionTicketNumber, KrsUtil::GetPhotoBadgeCount(EventId()));
        const int ticketId = Master<EventItemMasterAccessor>().FindFirstByType(EventId(), "BoyfriendLotteryTicket").id;
        SpriteLoader::reward.LoadEventItemImage(ticketId, _iconLottery, false, DestroyToken()).Forget();
        _valueLottery->SetText(Store<EventUserItem>().GetNumberByItemId(EventId(), ticketId));
    }

    /// The layer before stays until the new one is there. An empty path is none.
    Task<> ShowLayer(Ptr<Node> root, std::string* shownPath, std::string path)
    {
        // Both layers come through here each second, so an unchanged path has to end at once.
        if (path == *shownPath)
            co_return;
        // Loaded before the old children are destroyed, so there is no gap between the layers. The
        // shown path is updated last: a load that fails leaves it as it was, and the next round
        // tries again.
        const auto layer = path.empty() ? nullptr : co_await ResourceManager::LoadAssetAsync<Layout>(path);
        // The page may have gone during the load, and shownPath points into it.
        DestroyToken().ThrowIfCancelled();
        root->DestroyChildren();
        if (layer)
            layer->Instantiate(*root);
        *shownPath = path;
    }

    // ---- Arriving ----

    Task<> OpenForcePopup()
    {
        // Nothing pops up until the change to this page is finished.
        co_await Until([] { return YarboUiChangeSceneManager::Instance()->IsChangeSceneFinished(); }, DestroyToken());
        if (EventUtil::IsSecondHalfPeriod(EventId()) && !IsDestinyChoice())
            co_return co_await ForceSelectMember(); // all else waits for the page that follows the choice
        if (MemberId() == 0)
        {
            if (EventUtil::IsFirstHalfPeriod(EventId()))
                ForceSelectMember().Forget();
            // The selection above runs on its own, and this waits for its outcome: ChangeMember
            // sets the member once the server agrees. Closing the page ends the wait.
            co_await Until([this] { return MemberId() != 0; }, DestroyToken());
        }
        // A prologue replaces the rest of the arrival; tips, new day and notices come when the
        // story has led back to a new top page.
        if (_shouldPlayPrologueStoryId != 0)
            co_return ShowStory(_shouldPlayPrologueStoryId);

        co_await ShowTips();
        co_await ShowNewDay();
        co_await ShowForcedNotices();
    }

    /// Nobody leaves before he has heard what the day brings him.
    Task<> ShowNewDay()
    {
        _keepsBack = true;
        // Releases the back button on every way out, even if a step throws. The checked pointer is
        // needed because the page may already be destroyed by then.
        const AtExit release(
            [self = Ptr(this)]
            {
                if (self)
                    self->_keepsBack = false;
            });
        {
            // The block ends with these braces, before the rewards are shown, because their popups
            // need the player's touch.
            const auto block = YarboTooltipManager::Instance()->BlockTouches(); // the menu leads away too
            co_await ShowRelationShipReset();
        }
        co_await ShowRewards();
    }

    Task<> ShowRewards()
    {
        // The list is emptied as it is handed over, so rewards are shown once even though both the
        // arrival and leaving the member selection call this.
        return ShowArrivalRewards(std::exchange(Context().rewards, {}),
                                  KrsUtil::GetConstant(EventId(), KrsConstant::EVENT_JOIN_REWARD));
    }

    Task<> ShowTipsToTheEnd(int category)
    {
        co_await TipsTooltip::ShowTips(TipsPages::OfContent(EventId(), category, true),
                                       TipsTooltip::OpenType::CLOSE_AT_LAST);
        StopIfLeft();
    }

    Task<> ShowTips()
    {
        if (LocalSaveTips::Instance().IsEventCategoryRead(EventId(), tipsCategoryId))
            co_return;
        co_await ShowTipsToTheEnd(tipsCategoryId);
        // Marked only after the tips were seen to the end; an interrupted showing comes again. The
        // proposal's unlocking waits for this very mark.
        LocalSaveTips::Instance().SetEventTipsRead(EventId(), tipsCategoryId);
    }

    Task<> ShowRelationShipReset()
    {
        auto& saved = LocalSaveEventKrs::Instance();
        const auto change = KrsUtil::GetDayChange(EventId(), saved.lastRelationShipRestTime);
        // No change of day since the saved time gives an empty task, and the rewards follow
        // directly.
        if (!change)
            return {};
        // Saved before the animation starts, so a change of day is not announced again if the page
        // is left halfway.
        saved.SetRelationShipRestTime(GameClock::Now().Format());
        return _relationShipReset->Play(*change);
    }

    // ---- Choosing a member ----

    Task<> ForceSelectMember()
    {
        _blockLayer->SetActive(true);
        // Lifts the block however the selection ends, by a choice, a refusal or an exception. If
        // there is still no destiny choice, the button is enabled so that the player can try again
        // himself.
        const AtExit blocking(
            [self = Ptr(this)]
            {
                if (!self)
                    return;
                self->_blockLayer->SetActive(false);
                if (!IsDestinyChoice()) // the server may have refused it
                    self->_memberChangeBtn->SetEnable(true);
            });
        // The second half explains its choice each time it is forced, without asking whether these
        // tips were read.
        if (EventUtil::IsSecondHalfPeriod(EventId()))
            co_await ShowTipsToTheEnd(KrsUtil::GetConstant(EventId(), KrsConstant::TIPS_LOVE_CHOICE));
        co_await OnClickChangeMember();
    }

    MemberSelectPopup::Data MemberChoice(bool isLoveChoicePeriod) const
    {
        MemberSelectPopup::Data choice{.title = Message(Msg::COMMON_LABEL_SELECT_MEMBER),
                                       .message = Message(Msg::EVENT_SELECT_MEMBER),
                                       .selectToClose = false,
                                       .isCloseByEsc = false,
                                       .mustSelect = true};
        // All relationships are taken for the same day, so the members can be compared.
        const int today = KrsUtil::GetToday(EventId());
        for (const DTOEventKrsMember& member : Master<EventKrsMemberMasterAccessor>().All(EventId()))
        {
            const DTOEventKrsRelationship& relationship = KrsUtil::GetRelationship(EventId(), member.memberId, today);
            // The three lists run in parallel: entry i in each belongs to the same member, so they
            // must grow together.
            choice.targetMemberIds.push_back(member.memberId);
            choice.relationTxtList.push_back(relationship.formatedName);
            // The id is padded to two digits: relationship 3 uses "common_base_relation_03".
            choice.bgImageNameList.push_back(fmt::format("common_base_relation_{:02}", relationship.id));
        }
        // The destiny choice has its own texts and marks nobody beforehand. In the first half the
        // present member, if there is one, is preselected.
        if (isLoveChoicePeriod)
        {
            choice.title = Message(Msg::EVENT_DESTINY_CHOICE_TITLE);
            choice.message = Message(Msg::EVENT_DESTINY_CHOICE);
            choice.notice = Message(Msg::EVENT_DESTINY_CHOICE_NOTICE);
        }
        else if (MemberId() != 0)
            choice.selectMemberIds = {MemberId()};
        return choice;
    }

    Task<> ChangeMember(int memberId)
    {
        const auto answer = co_await EventKrsMemberChoiceRequest().Post({.eventId = EventId(), .memberId = memberId});
        // After a refusal the former member stays, both here and in the context.
        if (!answer.ok)
            co_return;
        // These two lines must stay together without a wait between them. OpenForcePopup wakes
        // when the member is no longer 0 and then reads the prologue id.
        Context().currentMemberId = memberId;
        _shouldPlayPrologueStoryId = answer->prologueStoryId;
        // Updates the panel at once, while the request below may still be under way.
        UpdateMemberInfo().Forget();
        // The border is another one for each member.
        if (_shouldPlayPrologueStoryId == 0 && (co_await EventKrsUserInfoRequest().Post({.eventId = EventId()})).ok &&
            Exists())
            _memberPanel->SetMessage();
    }

    Task<> ChooseDestiny(int memberId)
    {
        const auto answer =
            co_await EventKrsMemberDestinyChoiceRequest().Post({.eventId = EventId(), .memberId = memberId});
        if (!answer.ok)
            co_return;
        Context().currentMemberId = memberId;
        // Added before NextTopPage is called, because that copies the list into the new page's
        // context.
        std::ranges::copy(answer->changes->reward, std::back_inserter(Context().rewards));
        // Without a prologue the new top page opens directly. Otherwise the judgement of the first
        // half is played with its story, and the top page follows that.
        if (answer->secondHalfPrologueStoryId == 0)
            co_return OpenPage(NextTopPage());
        StoryUtil::GotoKrsHalfTimeJudge(EventId(), memberId, answer->secondHalfPrologueStoryId,
                                        answer->event_ranking_myself.firstHalfTotalRanking, NextTopPage());
    }

    SceneSchedulerPtr NextTopPage() const
    {
        // Rewards still waiting go along, so that they are shown on the next page. The history is
        // cleared, so going back cannot return to a page with the old state.
        return MakePage(EventKrsTopSceneContext{.eventId = EventId(), .rewards = Context().rewards},
                        {.force = true, .clearHistory = true});
    }

    void ShowStory(int storyId)
    {
        // Precondition: the id from the server has a row in this event's story table.
        const DTOEventKrsStory& story = *Master<EventKrsStoryMasterAccessor>().Find(EventId(), storyId);
        OpenPage(StorySceneContext{.nextScheduler = NextTopPage(),
                                   .storyType = StoryType::EVENT,
                                   .storyId = story.id,
                                   .memberId = story.categoryId,
                                   .eventId = EventId()},
                 {.force = true, .recordHistory = false, .clearHistory = true});
    }

    // 0 means that no prologue is due.
    int _shouldPlayPrologueStoryId = 0;
    bool _keepsBack = false;
    std::string _backBgAssetPath;
    std::string _frontBgAssetPath;
    // The load that the timer started last; the timer asks it before it starts another.
    Task<> _loadingTop;
};
COMPONENT(EventKrsTopLayoutSceneController, OnClickQuest, OnClickShop, OnClickBonusPointConfirm,
          OnClickRankingRewardInfo, OnClickGacha, ShowCountingMessage, OnClickChangeMember,
          OnClickReleaseCollectionPhoto)
