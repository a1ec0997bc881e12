/*
 * Opens the event's top page and keeps its figures up to date. The scheduler first asks the server
 * whether a story is due, which may put a story page in front, and then fetches the player's
 * standing and memory rank. The controller and its memory rank panel draw from the Store, once
 * when the page is made and again when answers or items change it. Rewards travel in the scene
 * context, from the check to the popup that shows them once on arrival. A rank-up goes the whole
 * way round: held items, request, animation, redrawn page, rewards.
 */
#include "api/client/AnswerChanges.h"
#include "api/endpoints/EventSmrRequests.h"
#include "api/localsave/LocalSaveEventSmr.h"
#include "api/userdata/EventUserItem.h"
#include "api/userdata/Store.h"
#include "controls/badge/PeriodBadges.h"
#include "controls/button/BaseButton.h"
#include "controls/gauge/CommonGauge.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "core/util/StringUtil.h"
#include "engine/view/ui/Image.h"
#include "event/common/EventDisplay.h"
#include "event/common/EventPopups.h"
#include "event/common/EventTopPage.h"
#include "event/smr/box/BoxGacha.h"
#include "event/smr/flash/FlashBattle.h"
#include "event/smr/top/MemoryRank.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventMemoryrankprize.h"
#include "masterdata/tables/EventSmrGacha.h"
#include "masterdata/tables/EventSmrMemoryrank.h"
#include "masterdata/tables/EventSmrRewardPoint.h"
#include "masterdata/tables/Events.h"
#include "masterdata/tables/Message.h"
#include "masterdata/tables/ShopExchange.h"
#include "popup/reward/RewardListPopup.h"
#include "rules/EventUtil.h"
#include "rules/RewardUtil.h"
#include "shell/contexts/EventContexts.h"
#include "shell/contexts/ShopContexts.h"
#include "shell/page/PageScheduler.h"
#include "shell/tooltip/YarboTooltipManager.h"

class EventSmrTopScheduler : public PageScheduler<EventSmrTopSceneContext, LayoutSceneName::EVENT_SMR_TOP>
{
    Task<> Prepare() override
    {
        const int eventId = GetContext().eventId;
        // The existence check comes first, so the kind is asked only of an event that the master
        // data knows.
        if (!Master<EventsMasterAccessor>().IsExistsId(eventId) || EventUtil::GetKind(eventId) != EventUtil::Kind::Smr)
            Refuse("there is no such memory-rank point event");
        // Goes before the other requests, because a due story takes over and this page then stops
        // here.
        co_await EventSmrUserCheckTask();
        // Both answers are checked only for success here; the page itself reads the standing from
        // the Store.
        RequireOk(co_await EventSmrUserInfoRequest().Post({.eventId = eventId}));
        RequireOk(co_await EventMemoryRankRequest().Post({.eventId = eventId}));
    }

    /// A story that is due comes first, and hands the rewards on to a top page of its own.
    Task<> EventSmrUserCheckTask()
    {
        // A reference, so that the rewards added below reach the controller through the same
        // context.
        EventSmrTopSceneContext& context = GetContext();
        const auto check = co_await EventSmrUserCheckRequest().Post({.eventId = context.eventId});
        RequireOk(check);
        // Appended and not assigned, because a page that follows a story already brings rewards
        // along.
        std::ranges::copy(check->changes->reward, std::back_inserter(context.rewards));
        // The player may have asked for another page during the request, and a story must not open
        // over that one.
        StopIfOvertaken();
        OpenDueEventStory(context.eventId, check->prologueStoryId, check->epilougeStoryId,
                          MakePage(EventSmrTopSceneContext{.eventId = context.eventId, .rewards = context.rewards}));
        // If a story was opened above, it has overtaken this page and the preparation ends;
        // otherwise it goes on.
        StopIfOvertaken();
    }

    void RequireOk(const auto& answer) const
    {
        if (!answer.ok)
            Refuse("the server keeps the event closed");
    }
};
PAGE(EventSmrTopScheduler)

/// The memory rank on the top page: its gauge, its next prize, and the button that spends the items.
class MemoryRankPanel : public Component
{
public:
    Ptr<BaseText> _eventMemoryRnk;
    Ptr<BaseText> _rankTxt;
    Ptr<CommonGauge> _rankGauge;
    Ptr<NextRewardUnit> _memoryRankUnit;
    Ptr<BaseButton> _rankupBtn;
    Ptr<Node> _rankAnimLine;
    Ptr<Image> _eventRankUpItemImage;
    Ptr<BaseText> _eventRankUpItemNumber;
    FIELDS(Component, _eventMemoryRnk, _rankTxt, _rankGauge, _memoryRankUnit, _rankupBtn, _rankAnimLine,
           _eventRankUpItemImage, _eventRankUpItemNumber)

    Task<> Initialize(int eventId)
    {
        // Both ids have to be set before the calls below, which read them to count the items and
        // to find the last rank.
        _eventId = eventId;
        _itemId = MemoryRank::GetRankUpItemId(eventId);
        // The button follows the held items by itself, also after a rank-up has spent them, so
        // Refresh leaves it alone.
        Keep(ServerObverver::EventUserItem::UpdateSubject.Subscribe([this](const auto&) { SetRankUPButton(); }));
        SetRankUPButton();
        return WhenAll(Refresh(), SpriteLoader::reward.LoadEventItemImage(_itemId, _eventRankUpItemImage, false));
    }

    // Redraws rank, gauge and next prize from the Store. It is called on creation and after each
    // successful rank-up.
    Task<> Refresh()
    {
        const EventSmrUserMemoryrankModel& own = Store<EventSmrUserMemoryrank>().GetData();
        const int last = MemoryRank::GetLastRegularRank(_eventId);
        _rankGauge->SetValue(MemoryRank::GetFill(own));
        // With 50 as the last regular rank, rank 12 reads 12/50. From rank 50 on the sign for
        // infinity takes its place, and the number below stays at 50 however often the last rank
        // repeats.
        _rankTxt->SetText(own.rank < last ? fmt::format("{}/{}", own.rank, last)
                                          : Message(Msg::COMMON_LABEL_TEXT_INFINITY));
        _eventMemoryRnk->SetText(Message(Msg::EVENT_RANK_NUMBER, std::min(own.rank, last)));
        return SetNextPickupRewardForRank(own);
    }

    /// A rank-up spends all that the player holds.
    ConsumeItemModel GetHeldItems() const
    {
        return {.itemId = _itemId, .quantity = Store<EventUserItem>().GetNumberByItemId(_eventId, _itemId)};
    }

private:
    void SetRankUPButton()
    {
        // The same count that a rank-up would spend, so the button is enabled exactly when
        // OnClickMemoryRankUp has something to send.
        const int number = GetHeldItems().quantity;
        _eventRankUpItemNumber->SetText(number);
        _rankupBtn->SetEnable(number != 0);
        _rankAnimLine->SetActive(number != 0);
    }

    Task<> SetNextPickupRewardForRank(const EventSmrUserMemoryrankModel& own)
    {
        constexpr int ordinaryReward = 1;
        const auto next = MemoryRank::GetNextPrize(own);
        // No prize is left: the unit is shown without a reward and marked as all obtained.
        if (!next.row)
            return _memoryRankUnit->Show({}, {}, true);
        // The row's id is the rank itself, so at rank 12 a prize with id 15 is 3 ranks away.
        const std::string remaining = Message(Msg::EVENT_REMAINING_RANK, next.row->id - own.rank);
        if (next.row->prizeType == ordinaryReward)
            return _memoryRankUnit->Show(next.row->reward, remaining, next.isAllObtained);

        // Other types are no plain reward: the type leads to a row of the prize table, whose image
        // stands in the icon. Text and icon are therefore set separately.
        const auto* prize = Master<EventMemoryrankprizeMasterAccessor>().Find(next.row->prizeType);
        _memoryRankUnit->ShowRemaining(remaining, next.isAllObtained);
        return _memoryRankUnit->_icon->SetDataForEventPrize(Constants::RewardType::EVENTITEM,
                                                            prize ? prize->imageId : "", _eventId, next.row->prizeType);
    }

    int _eventId = 0;
    int _itemId = 0;
};
COMPONENT(MemoryRankPanel)

/// The hub of a memory-rank point event.
class EventSmrTopLayoutSceneController : public EventBaseTopLayoutSceneController
{
public:
    Ptr<BaseText> _priordLabel;
    Ptr<BaseText> _priord;
    Ptr<BaseText> _toalRate;
    Ptr<BaseText> _eventRnk;
    Ptr<BaseText> _eventPoint;
    Ptr<NextRewardUnit> _pointPickupReward;
    Ptr<MemoryRankPanel> _memoryRank;
    Ptr<BaseButton> _questButton;
    Ptr<Node> _flashBattleObj;
    Ptr<BaseText> _flashBattleRemain;
    Ptr<CampaignBadgeUnit> _campaignBadgeUnit;
    Ptr<BaseButton> _shopButton;
    Ptr<Node> _boxGachaButtonObject;
    Ptr<Node> _haveGachaTicketBadge;
    Ptr<Node> _exchangeShopObject;
    Ptr<IconUnitComponent> _exchangeShopItemIcon;
    Ptr<BaseText> _exchangeItemNumText;
    FIELDS(EventBaseTopLayoutSceneController, _priordLabel, _priord, _toalRate, _eventRnk, _eventPoint,
           _pointPickupReward, _memoryRank, _questButton, _flashBattleObj, _flashBattleRemain, _campaignBadgeUnit,
           _shopButton, _boxGachaButtonObject, _haveGachaTicketBadge, _exchangeShopObject, _exchangeShopItemIcon,
           _exchangeItemNumText)

    void OnClickQuest() { OpenPage(EventSmrLaneSelectSceneContext{.eventId = EventId()}); }
    void OnClickBoxGacha() { OpenPage(EventSmrBoxGachaTopSceneContext{.eventId = EventId()}); }
    void OnClickExchangeShop() { OpenPage(ShopItemSceneContext{.shopId = GetEvent().shopId}); }
    Task<> OnClickShop() { return ShowEventShopPopup(EventId()); }
    Task<> OnClickChallenge() { return ShowEventChallengePopup(EventId()); }
    Task<> OnClickBonusPointConfirm() { return ShowEventSpecialBonusPopup(EventId(), 0); }

    void OnClickRankingInfo() { OpenPage(EventRankupSceneContext{.eventId = EventId()}, {.force = true}); }
    void OnClickRewardInfo(bool isMemoryRank)
    {
        // The flag comes from the button that was pressed and chooses which of the two reward
        // lists is open first.
        OpenPage(EventRankupSceneContext{.eventId = EventId(),
                                         .listType = EventRankupSceneContext::ListType::Reward,
                                         .rewardType = isMemoryRank ? 1 : 0},
                 {.force = true});
    }

    Task<> OnClickMemoryRankUp()
    {
        // Taken before the first wait, because the page may be gone once the animation is over.
        const CancelToken token = DestroyToken();
        // A copy, not a reference: the answer brings a new rank, and the animation still needs the
        // old one to start from.
        const EventSmrUserMemoryrankModel before = Store<EventSmrUserMemoryrank>().GetData();
        const ConsumeItemModel items = _memoryRank->GetHeldItems();
        // Without items there is nothing to spend, and no request is sent.
        if (items.quantity == 0)
            co_return;
        const auto res = co_await EventSmrUserMemoryRankupRequest().Post({.eventId = EventId(), .consumeItem = items});
        if (!res.ok)
            co_return;
        co_await EventRankUpBar::Play(MemoryRank::GetRankUp(before, res->event_smr_user_memoryrank), token);
        // The widgets below belong to the page, so nothing may be redrawn after it has been
        // closed.
        token.ThrowIfCancelled();

        // Redrawn only after the animation, so that the page does not show the new rank ahead of
        // it. Neither redraw is awaited, and the rewards can open meanwhile.
        ShowStanding().Forget();
        _memoryRank->Refresh().Forget();
        if (!res->changes->reward.empty())
            co_await RewardListPopup::ShowRewardListPopup({.rewards = res->changes->reward});
        // The player may have left while the reward popup was open, and the collection must not
        // open over another page.
        StopIfLeft();
        // Comes last, since it leads away from this page.
        if (!res->reward_collection_id.empty())
            OpenPage(EventCollectionSceneContext{.eventId = EventId(), .newReleasePhotoIds = res->reward_collection_id},
                     {.recordHistory = false, .preload = false});
    }

    Task<> OnClickRankUpDisable()
    {
        co_await YarboTooltipManager::Instance()->ShowPopTooltip(Message(Msg::COMMON_TXT_NOT_ENOUGH_ITEMS));
    }

protected:
    Task<> OnCreate() override
    {
        LocalSaveEventSmr::Instance().RemoveIfClosed();
        SetEventTitle();
        ShowPeriod(*_priordLabel, *_priord);
        const bool isEnded = IsEventEnd();
        // The page still opens after the event has ended, but then quests and the shop are closed.
        _questButton->SetEnable(!isEnded);
        _shopButton->SetEnable(!isEnded);
        // Has to come before LoadFlashBattle, which hides this badge during a flash battle; in the
        // other order the badge could show again.
        _campaignBadgeUnit->UpdateState(EventId());
        LoadFlashBattle();
        // Repeated to count the remaining time down, and to notice a battle that begins or ends
        // while the page is open.
        Every(1, [this] { LoadFlashBattle(); });

        co_await LoadEventTop(EventId());
        WatchTotalRate(_toalRate);
        co_await WhenAll(ShowStanding(), _memoryRank->Initialize(EventId()));
        // Not awaited, so that the popups do not hold up the rest of the page.
        OpenForcePopup().Forget();
        // Tickets and exchange items can change with any stored answer, so both are drawn again
        // each time, and once right away.
        Keep(AnswerChanges::stored.Subscribe([this] { ShowHoldings().Forget(); }));
        co_await ShowHoldings();
    }

private:
    EventSmrTopSceneContext& Context() const { return GetSceneContext<EventSmrTopSceneContext>(); }
    int EventId() const { return Context().eventId; }

    Task<> OpenForcePopup()
    {
        // Takes the rewards out of the context, so that they are not shown a second time if it is
        // used again. The notices wait until the reward popup is done.
        co_await ShowArrivalRewards(std::exchange(Context().rewards, {}));
        co_await ShowForcedNotices();
    }

    /// Its label takes the campaign's place, and does not give it back.
    void LoadFlashBattle()
    {
        // Shown and hidden anew on each call, so the sign goes away by itself when the battle
        // ends.
        const bool isRunning = FlashBattle::IsFlashBattleOretuccurring();
        _flashBattleObj->SetActive(isRunning);
        if (!isRunning)
            return;
        _flashBattleRemain->SetText(FlashBattle::GetRemainingText());
        _campaignBadgeUnit->GetNode().SetActive(false);
    }

    Task<> ShowStanding()
    {
        // Ranking and points come from the Store, so a call after a rank-up needs no request of
        // its own.
        const int ranking = Store<EventRankingMyself>().GetEventRankingMyself().ranking;
        const int point = Store<EventSmrUserPoint>().GetData().point;
        _eventRnk->SetText(EventDisplay::GetRankText(ranking));
        _eventPoint->SetText(EventDisplay::GetPointText(point));
        return _pointPickupReward->ShowPointReward(Master<EventSmrRewardPointMasterAccessor>().All(EventId()), point);
    }

    Task<> ShowHoldings()
    {
        ShowBoxGacha();
        return ShowExchangeShop();
    }

    void ShowBoxGacha()
    {
        const DTOEventSmrGacha* gacha = BoxGacha::Find(EventId());
        _boxGachaButtonObject->SetActive(gacha);
        // The badge needs both a box gacha and at least one of its tickets. The null check comes
        // first because the ticket id is read from the row.
        _haveGachaTicketBadge->SetActive(gacha &&
                                         Store<EventUserItem>().GetNumberByItemId(EventId(), gacha->ticketId) > 0);
    }

    Task<> ShowExchangeShop()
    {
        const DTOShopExchange* shop = Master<ShopExchangeMasterAccessor>().Find(GetEvent().shopId);
        _exchangeShopObject->SetActive(shop);
        // An event without an exchange shop hides the whole block and has no icon to wait for.
        if (!shop)
            return {};
        const auto costType = static_cast<Constants::RewardType>(shop->costType);
        // Describes what the shop takes as payment. The same description serves for the number
        // that the player holds and for the icon, so the two cannot differ.
        const DataConvertUtil::RewardData cost{
            .rewardType = costType, .masterId = shop->costMasterId, .eventId = EventId()};
        _exchangeItemNumText->SetText(StringUtil::ToPriceFormat(RewardUtil::GetRewardInfo(cost).possessCount));
        return _exchangeShopItemIcon->SetData(cost);
    }
};
COMPONENT(EventSmrTopLayoutSceneController, OnClickQuest, OnClickBoxGacha, OnClickExchangeShop, OnClickShop,
          OnClickChallenge, OnClickBonusPointConfirm, OnClickRankingInfo, OnClickRewardInfo, OnClickMemoryRankUp,
          OnClickRankUpDisable)
