/*
 * Runs the page of a campaign's lottery. Prepare fetches the delivery link for winners; OnCreate
 * then builds the schedule, picks the member and shows the usual page, which a loop updates each
 * second from the schedule, the stored time of the last check and the stored win. A draw swaps
 * that page for the direction UI, plays the scene of a win or a loss, and swaps back through
 * ShowUsualPage. _memberId decides whose movie and lines are used, and _baseUI being active tells
 * the other methods that no draw is shown.
 */
#include "api/endpoints/CampaignRequests.h"
#include "api/localsave/LocalSaveCampaign.h"
#include "api/userdata/UserInfo.h"
#include "controls/animation/AnimationController.h"
#include "controls/button/BaseButton.h"
#include "controls/movie/MovieUtil.h"
#include "controls/movie/UiMovieComponentProvider.h"
#include "controls/portrait/MemberSUnit.h"
#include "controls/text/BaseText.h"
#include "core/util/GameClock.h"
#include "engine/base/Layout.h"
#include "engine/base/Listen.h"
#include "engine/view/asset/AssetSource.h"
#include "engine/view/ui/Fade.h"
#include "event/campaign/CampaignTop.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Campaign.h"
#include "masterdata/tables/CampaignLotyCharacter.h"
#include "masterdata/tables/Member.h"
#include "popup/member/MemberConfirmPopups.h"
#include "popup/member/MemberSelectPopup.h"
#include "rules/LotterySchedule.h"
#include "shell/contexts/EventContexts.h"
#include "shell/page/PageScheduler.h"
#include "shell/popup/MessagePopup.h"
#include "shell/services/PhoneServices.h"
#include "shell/tooltip/TipsTooltip.h"
#include "shell/tooltip/YarboTooltipManager.h"
#include "ui/member/MemberMessage.h"

namespace
{

using Character = DTOCampaignLotyCharacter;

const LayoutOf<MemberSelectPopup> MEMBER_SELECT{LayoutPopupName::CAMPAIGN_LOTY_MEMBER_SELECT_POPUP};

} // namespace

class CampaignLotyTopScheduler : public PageScheduler<CampaignLotyTopContext, LayoutSceneName::CAMPAIGN_LOTY_TOP_SCENE>
{
public:
    std::string deliveryUrl; // empty until a winner may claim his prize

private:
    Task<> Prepare() override
    {
        const auto answer = co_await CampaignLotyWinnerInfoRequest().Post({.campaignId = GetCampaignId()});
        if (!answer.ok)
            Refuse("the server did not tell how the lottery stands");
        deliveryUrl = answer->deliveryUrl;
    }
};
PAGE(CampaignLotyTopScheduler)

/// A member draws a lot with the player, once in each window of the schedule.
class CampaignLotyTopLayoutSceneController : public CampaignTopLayoutSceneController
{
public:
    Ptr<UiMovieComponentProvider> _uiMovieComponentProvider;
    Ptr<Node> _movieRoot;
    Ptr<Node> _period;
    Ptr<BaseText> _periodText;
    Ptr<MemberMessage> _memberMessage;
    Ptr<MemberMessage> _storyMemberMessage; // during a draw
    Ptr<CanvasGroup> _messageBoxCanvas;     // around that one
    Ptr<BaseButton> _baseTextButton;
    Ptr<Node> _lotteryButtonInfo;
    Ptr<BaseText> _RefreshTimeText;
    Ptr<Node> _lotteryButtonCloseImage;
    Ptr<BaseText> _closedText;
    Ptr<BaseButton> _deliveryButton;
    Ptr<Node> _deliveryLock;
    Ptr<BaseText> _deliveryPeriod;
    Ptr<MemberSUnit> _memberSUnit;
    std::vector<Ptr<Node>> _winnerNodes; // what stays on the page of one who has won
    Ptr<Node> _baseUI;
    Ptr<Node> _directionUI;
    Ptr<Node> _directionRoot;
    Ptr<BaseButton> _tapArea;
    std::shared_ptr<const Layout> _winnerDirection;
    std::shared_ptr<const Layout> _lossDirection;
    FIELDS(CampaignTopLayoutSceneController, _uiMovieComponentProvider, _movieRoot, _period, _periodText,
           _memberMessage, _storyMemberMessage, _messageBoxCanvas, _baseTextButton, _lotteryButtonInfo,
           _RefreshTimeText, _lotteryButtonCloseImage, _closedText, _deliveryButton, _deliveryLock, _deliveryPeriod,
           _memberSUnit, _winnerNodes, _baseUI, _directionUI, _directionRoot, _tapArea, _winnerDirection,
           _lossDirection)

    Task<> OnClickLottery()
    {
        if (!co_await CampaignLotyConfirmPopup::ShowCampaignLotyConfirmPopup(_memberId))
            co_return;
        const auto answer =
            co_await CampaignLotyWinnerCheckRequest().Post({.campaignId = _campaignId, .memberId = _memberId});
        if (!answer.ok)
            co_return;

        // The result is already known; the scene below only shows it. A declined confirmation or a
        // failed request has returned by now with the page untouched.
        _baseUI->SetActive(false);
        _directionUI->SetActive(true);
        co_await (MiscWinner::IsWinner(answer->misc_winner) ? PlayWin() : PlayLoss());
        // Needed after a win; after a loss the page is usually back already and the call does
        // nothing.
        ShowUsualPage();
    }

    Task<> OnClickDailyLimit()
    {
        // Waiting for a window, or one beginning today, is told before the end of the lottery; the
        // daily limit is what remains.
        co_await YarboTooltipManager::Instance()->ShowPopTooltip(
            _schedule.Awaited() || _schedule.BeginsToday() ? Message(Msg::CAMPAIGN_LOTY_ENTRY_PERIOD)
            : _schedule.IsOver()                           ? Message(Msg::CAMPAIGN_LOTY_PERIOD_END)
                                                           : Message(Msg::CAMPAIGN_LOTY_DAILY_LIMIT));
    }

    void OnClickDelivery()
    {
        if (!DeliveryUrl().empty())
            BrowserService::current->Open(DeliveryUrl());
    }

    Task<> OnClickSelectMember()
    {
        const auto chosen = co_await Ask(MEMBER_SELECT, MemberSelectPopup::Data{.selectMemberIds = {_memberId},
                                                                                .targetMemberIds = Members(),
                                                                                .selectToClose = false});
        if (!chosen || chosen->empty())
            co_return;
        _memberId = chosen->front();
        LocalSaveCampaign::Instance().SaveLotyMemberId(_campaignId, _memberId);
        co_await LoadMovie();
        UpdateMessage();
    }

protected:
    Task<> OnCreate() override
    {
        // The id and the schedule come first, as CanDraw and the texts about the windows build on
        // them, and the member must be known before ShowUsualPage speaks his line.
        _campaignId = Campaign().id;
        _schedule = LotterySchedule(_campaignId);
        co_await LoadBgAndLogoImage();
        _memberId = MemberOnOpening();
        SetDeliveryButton();
        ShowUsualPage();
        // Started before the movie is loaded, so the countdown does not wait for it; the greeting
        // does.
        RefreshEachSecond().Forget();
        co_await LoadMovie();
        Greet().Forget();
    }

private:
    std::vector<int> Members() const
    {
        return Master<CampaignLotyCharacterMasterAccessor>().GetMemberList(_campaignId);
    }
    // Null for a member without a row in this campaign, as a favorite may be when the list is
    // empty. LoadMovie and the speaking methods check for it.
    const Character* His() const
    {
        return Master<CampaignLotyCharacterMasterAccessor>().FindByMemberId(_campaignId, _memberId);
    }
    const std::string& DeliveryUrl() const
    {
        return static_cast<CampaignLotyTopScheduler&>(*GetScheduler()).deliveryUrl;
    }
    bool HasWon() const { return Store<MiscWinner>().IsWinner(_campaignId); }
    bool CanDraw() const
    {
        return _schedule.IsCanSrawnLottery(Store<CampaignLotyUserStatus>().GetData(_campaignId).lastCheckedAt);
    }

    int MemberOnOpening() const
    {
        LocalSaveCampaign& record = LocalSaveCampaign::Instance();
        // The member he won with comes before the one saved last; 0 means there is none.
        for (const int known :
             {Store<MiscWinner>().GetData(_campaignId).memberId, record.GetLotyData(_campaignId).memberId})
            if (known != 0)
                return known;
        const std::vector<int> members = Members();
        const int favorite = Store<UserInfo>().user->favoriteMemberId;
        // The favorite is taken if he is in the list or the list is empty: with members 3 and 5, a
        // favorite 5 stays 5, while a favorite 8 gives 3. The result is saved, so a later change
        // of favorite does not alter it.
        const int memberId = members.empty() || std::ranges::count(members, favorite) ? favorite : members.front();
        record.SaveLotyMemberId(_campaignId, memberId);
        return memberId;
    }

    Task<> LoadMovie()
    {
        if (!His())
            co_return;
        MovieUtil::PlaceMember(*_movieRoot, _memberId);
        co_await _uiMovieComponentProvider->GetUiMovieComponent().PlayLoop(
            MovieUtil::MemberMovieName(_memberId, His()->img));
    }

    // The pointer to member names the column to speak, so one method serves both boxes and every
    // occasion; without a row the text is empty.
    void Say(MemberMessage& box, std::string Character::* line) const
    {
        box.Play({Master<MemberMasterAccessor>().GetMemberName(_memberId), His() ? His()->*line : ""});
    }

    // ---- How the lottery stands ----

    Task<> RefreshEachSecond()
    {
        for (;;)
        {
            co_await Delay(1, TimeKind::Real, DestroyToken());
            // Read before UpdateRefreshTime, which sets the button to CanDraw and so wipes out the
            // old value. The message is played again only on a change, not each second, and not
            // during a draw, after which ShowUsualPage does it.
            const bool couldDraw = _baseTextButton->IsEnable();
            UpdateRefreshTime();
            if (CanDraw() != couldDraw && _baseUI->IsActive())
                UpdateMessage();
        }
    }

    void UpdateMessage()
    {
        // The order matters: one who has won still hears the line from before the draw while a
        // window is awaited or open to him.
        Say(*_memberMessage, _schedule.Awaited() || CanDraw() ? &Character::beforeMemberMessage
                             : HasWon()                       ? &Character::afterWinningMemberMessage
                                                              : &Character::afterFailedMemberMessage);
    }

    void UpdateRefreshTime()
    {
        const LotterySchedule::Window* awaited = _schedule.Awaited();
        _lotteryButtonInfo->SetActive(awaited);
        if (awaited)
        {
            constexpr int longestWaitInDays = 3650;
            _RefreshTimeText->SetText(
                DateUtil::SecondToTimeStr((awaited->startAt - GameClock::Now()) / std::chrono::seconds(1),
                                          Message(Msg::CAMPAIGN_LOTY_REMAINING_TIME), "", longestWaitInDays));
        }

        const LotterySchedule::Window* shown = _schedule.Nearest();
        _period->SetActive(shown);
        if (shown)
            _periodText->SetText(
                Message(Msg::CAMPAIGN_LOTY_PERIOD_FORMAT, DayAndTime(shown->startAt), DayAndTime(shown->endAt)));

        _lotteryButtonCloseImage->SetActive(shown && !awaited && !CanDraw());
        _closedText->SetText(Message(_schedule.IsOver()        ? Msg::CAMPAIGN_LOTY_CLOSED
                                     : _schedule.BeginsToday() ? Msg::CAMPAIGN_LOTY_NOT_YET
                                                               : Msg::CAMPAIGN_LOTY_DAILY_LIMIT));
        if (_baseTextButton->IsEnable() != CanDraw())
            _baseTextButton->SetEnable(CanDraw());
    }

    void SetDeliveryButton()
    {
        ShowWinnerNodes(HasWon());
        if (!HasWon())
            return;
        // An empty link means that the claim has not opened: the button is locked and the text
        // tells from when it will work.
        const bool isOpen = !DeliveryUrl().empty();
        _deliveryButton->SetEnable(isOpen);
        _deliveryLock->SetActive(!isOpen);
        // The start is one minute after the campaign's end: an end of 06/01 23:59 is shown as
        // 06/02 00:00.
        _deliveryPeriod->SetText(isOpen
                                     ? Message(Msg::CAMPAIGN_LOTY_DELIVERY_END_AT,
                                               DayAndTime(DateUtil::StringToDateTime(Campaign().completedAt)))
                                     : Message(Msg::CAMPAIGN_LOTY_DELIVERY_START_AT,
                                               DayAndTime(DateUtil::StringToDateTime(Campaign().endAt).AddMinutes(1))));
        // The member he won with, who may differ from the one chosen now.
        _memberSUnit->SetData({.memberId = Store<MiscWinner>().GetData(_campaignId).memberId}).Forget();
    }

    void ShowWinnerNodes(bool shows)
    {
        for (const auto& node : _winnerNodes)
            node->SetActive(shows);
    }

    // ---- What opens by itself ----

    Task<> Greet()
    {
        // One after the other, so that the two do not overlap. The page may be gone when the
        // dialog closes, hence the check.
        co_await ShowEntriedDialog();
        if (Exists())
            co_await OpenForcePopup();
    }

    Task<> ShowEntriedDialog()
    {
        const LotterySchedule::Window* first = _schedule.Nearest();
        if (!first || !_schedule.IsEntryTime() || LocalSaveCampaign::Instance().IsLotyEntried(_campaignId))
            co_return;
        co_await Ask<MessagePopup>(
            {.title = Message(Msg::COMMON_LABLE_CONFIRM),
             .message = Message(Msg::CAMPAIGN_LOTY_ENTRIED, DayAndTime(first->startAt), DayAndTime(first->endAt)),
             .buttons = MessagePopup::ShowButtonType::CLOSE_BUTTON,
             .negativeName = Message(Msg::COMMON_LABEL_CLOSE)});
        // Saved only after the dialog has closed; if the wait breaks off, it can come again on the
        // next visit.
        LocalSaveCampaign::Instance().SaveLotyEntry(_campaignId);
    }

    /// How it is played on the first visit, and a word for the day on the first of each later one.
    Task<> OpenForcePopup()
    {
        LocalSaveCampaign& record = LocalSaveCampaign::Instance();
        if (!DateUtil::IsBetween(Campaign().startAt, Campaign().endAt, GameClock::Now()) ||
            record.IsLotyForceOpenedToday(_campaignId))
            co_return;
        if (record.IsLotyFirstOpen(_campaignId))
        {
            co_await TipsTooltip::ShowTips(TipsPages::OfContent(_campaignId, tipsCategoryId, true),
                                           TipsTooltip::OpenType::CLOSE_AT_LAST);
            // Marked after the tips were seen. From then on the other branch is taken, and both
            // end in the mark for today.
            LocalSaveCampaign::Instance().SaveLotyOpened(_campaignId);
        }
        else
            co_await TipsTooltip::ShowTips(TipsPages::Daily(_campaignId, tipsCategoryId));
        LocalSaveCampaign::Instance().SaveLotyLastForceOpenedAt(_campaignId);
    }

    // ---- The draw ----

    void ShowUsualPage()
    {
        // While the usual page is up nothing is done, so a second call does not restart the
        // message. The first call in OnCreate fills the page only if _baseUI starts inactive.
        if (_baseUI->IsActive())
            return;
        _directionUI->SetActive(false);
        _baseUI->SetActive(true);
        UpdateRefreshTime();
        UpdateMessage();
    }

    Task<> PlayWin()
    {
        ShowWinnerNodes(false);
        co_await SayAndWaitForTap(&Character::winningMemberMessage);
        co_await Fade(*_messageBoxCanvas, 0, 0.5).Wait(DestroyToken());

        const Ptr direction = _winnerDirection->Instantiate(*_directionRoot).Get<AnimationController>();
        co_await direction->WaitForEnd();
        // Done while the direction still exists, so the delivery state is ready before the scene
        // is taken away.
        SetDeliveryButton();
        direction->GetNode().Destroy();
    }

    Task<> PlayLoss()
    {
        co_await SayAndWaitForTap(&Character::failedMemberMessage);

        const Ptr direction = _lossDirection->Instantiate(*_directionRoot).Get<AnimationController>();
        co_await direction->WaitForEnd();
        // The first part of the animation ends and holds until a tap; the trigger below starts the
        // second, which is waited for in turn.
        co_await WaitForTap();

        // The page is back before the direction has faded.
        const Subscription back = direction->customTriggerSubject.Subscribe([this](const auto&) { ShowUsualPage(); });
        // Subscribed before the trigger is set, or an early signal could be lost. The subscription
        // lives to the end of this method.
        direction->GetAnimator().SetTrigger("OnClick");
        co_await direction->WaitForEnd();
        direction->GetNode().Destroy();
    }

    Task<> SayAndWaitForTap(std::string Character::* line)
    {
        // PlayWin fades the box to 0, so a later line needs it back at 1.
        _messageBoxCanvas->SetAlpha(1);
        const bool hasLine = His() && !(His()->*line).empty();
        // The wait for the end of the typing is set up before Say, so a line that finishes at once
        // is not missed. An empty or missing line is not waited for, as only the tap is needed
        // then.
        const Task<> typed = hasLine ? Next(_storyMemberMessage->finishPlayObservable, DestroyToken()) : Task<>();
        Say(*_storyMemberMessage, line);
        co_await typed;
        co_await WaitForTap();
    }

    Task<> WaitForTap()
    {
        // The area is visible only during the wait, so a tap made earlier does not skip a step.
        _tapArea->SetVisible(true);
        co_await Next(_tapArea->onClick, DestroyToken());
        _tapArea->SetVisible(false);
    }

    int _campaignId = 0;
    int _memberId = 0;
    LotterySchedule _schedule;
};
COMPONENT(CampaignLotyTopLayoutSceneController, OnClickLottery, OnClickDailyLimit, OnClickDelivery, OnClickSelectMember)
