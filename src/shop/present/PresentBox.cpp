/*
 * Lists the presents that wait and those received, and lets the player take one or all of them.
 * The tab decides which pane is active, and SetSort fills the list of that pane, so a change of
 * tab, a change of order and a finished receipt all end there. Waiting presents come from the
 * player's store, while the history is fetched on each turn to its tab and kept in the controller.
 * The order is a saved setting that both lists share. Each cell turns its present into icon, name,
 * reason and date through the helpers at the top.
 */
#include "shop/present/PresentBox.h"

#include "api/client/AnswerChanges.h"
#include "api/endpoints/PresentRequests.h"
#include "api/localsave/LocalSavePresent.h"
#include "api/userdata/Store.h"
#include "controls/button/BaseTextButton.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/list/ListCell.h"
#include "controls/list/ScrollRectView.h"
#include "controls/tab/TabControllerWithSelectionAnimation.h"
#include "controls/text/BaseText.h"
#include "core/util/GameClock.h"
#include "core/util/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/DateUtil.h"
#include "masterdata/tables/Reason.h"
#include "masterdata/tables/RewardType.h"
#include "popup/reward/RewardListPopup.h"
#include "rules/RewardUtil.h"
#include "shell/view/BaseLayoutViewController.h"
#include "shop/ShopCommon.h"

namespace
{

using Present = Row<UserPresentModel>;

bool IsNewestFirst()
{
    return LocalSavePresent::Instance().sortType == PresentSortType::NEW;
}

// The dates are compared as strings, so their text must sort in the order of time. `date` picks
// the field: the day it was added for waiting presents, the day it was received for the history.
// The rows arrive by value, so the caller's own list keeps its order.
Rows<UserPresentModel> Sorted(Rows<UserPresentModel> presents, std::string UserPresentModel::* date)
{
    // The direction is read once, before the sort, so it cannot differ between two comparisons.
    // Being stable, the sort leaves presents of the same date in the order in which they came.
    std::ranges::stable_sort(presents, [date, newestFirst = IsNewestFirst()](const Present& a, const Present& b)
                             { return newestFirst ? (*a).*date > (*b).*date : (*a).*date < (*b).*date; });
    return presents;
}

std::string ReasonOf(const UserPresentModel& present)
{
    // The reason row has to exist for either text: without it the result is empty. With it, the
    // present's own message goes first and the general text of the reason fills in for a blank
    // one.
    const DTOReason* reason = Master<ReasonMasterAccessor>().Find(present.reasonId);
    if (!reason)
        return {};
    return StringUtil::IsBlank(present.message) ? reason->message : present.message;
}

DataConvertUtil::RewardData RewardOf(const UserPresentModel& present)
{
    return {.rewardType = Constants::RewardType(present.rewardTypeId),
            .masterId = present.masterId,
            .number = present.rewardNumber,
            .eventId = present.eventId,
            .campaignId = present.campaignId};
}

/// The tables forget the items of an event that is long over; its presents are still listed, by their kind.
std::string NameOf(const UserPresentModel& present)
{
    // Stays empty when the lookup throws, and that is what sends the last line to the name of the
    // kind. If the kind is unknown too, the cell gets an empty name instead of an exception.
    std::string name;
    try
    {
        name = RewardUtil::GetRewardInfo(RewardOf(present)).name;
    }
    catch (const std::runtime_error& error)
    {
        LogWarning("a present is named by its kind: {}", error.what());
    }
    const DTORewardType* kind = Master<RewardTypeMasterAccessor>().Find(present.rewardTypeId);
    return name.empty() && kind ? kind->name : name;
}

} // namespace

// What both kinds of cell show. The date is handed in by the subclass, since a waiting present
// shows when it was added and a received one when it was taken.
class BasePresentBoxListItem : public ListCell<Present>
{
public:
    Ptr<IconUnitComponent> _icon;
    Ptr<BaseText> _nameText, _reasonText, _dateText;
    FIELDS(ListCell, _icon, _nameText, _reasonText, _dateText)

protected:
    void SetData(const UserPresentModel& present, const std::string& date)
    {
        _icon->SetStatusType(DisplayStatusType::MAX_STATUS);
        // The icon's task is not waited for, so the texts below are set without regard to when it
        // finishes.
        _icon->SetData(RewardOf(present)).Forget();
        _nameText->SetText(fmt::format("{} x {}", NameOf(present), present.rewardNumber));
        _reasonText->SetText(ReasonOf(present));
        // Month and day have no leading zero here: 5 March 2024 at 09:07 reads 2024/3/5 09:07.
        _dateText->SetText(DateUtil::StringToDateTime(date).Format("yyyy/M/d HH:mm"));
    }
};

// A waiting present, which may run out. An empty `expiredAt` means that it has no end.
class PresentBoxListItem : public BasePresentBoxListItem
{
public:
    Ptr<Node> _expiryAlert;
    Ptr<BaseText> _expiryText;
    FIELDS(BasePresentBoxListItem, _expiryAlert, _expiryText)

protected:
    void UpdateContent(const Present& present) override
    {
        SetData(*present, present->rewardAddedAt);
        // Set in both cases, before the early return, so a cell that is filled again does not keep
        // the alert of its former present.
        _expiryAlert->SetActive(!present->expiredAt.empty());
        if (present->expiredAt.empty())
            return;
        const DateTime end = DateUtil::StringToDateTime(present->expiredAt);
        _expiryText->SetText(DateUtil::RemainingTimeStr(end, "あと", "", Shop::endlessDays));
        // Red when less than a day is left. At 11:00 today, an end at 10:00 tomorrow is red, and
        // one at 11:00 tomorrow or later is black.
        _expiryText->SetFontColor(end < GameClock::Now().AddDays(1) ? BaseText::FontColorType::red1
                                                                    : BaseText::FontColorType::black1);
    }
};
COMPONENT(PresentBoxListItem)

class PresentBoxHistoryListItem : public BasePresentBoxListItem
{
    void UpdateContent(const Present& present) override { SetData(*present, present->receivedAt); }
};
COMPONENT(PresentBoxHistoryListItem)

/// The presents that wait, and those that were received.
class PresentBoxViewController : public BaseLayoutViewController
{
public:
    static inline const LayoutOf<PresentBoxViewController> LAYOUT{
        YarboLayoutPathConfig::LayoutUiViewName::PRESENTBOX_VIEW};

    Ptr<TabControllerWithSelectionAnimation> _tabs;
    Ptr<Node> _presentPane, _historyPane;
    Ptr<ScrollRectView> _presentList, _historyList;
    Ptr<BaseTextButton> _receiveAllButton, _sortButton;
    FIELDS(BaseLayoutViewController, _tabs, _presentPane, _historyPane, _presentList, _historyList, _receiveAllButton,
           _sortButton)

    void SetData()
    {
        _tabs->Initialize(0, [this](int index) { OnClickTab(index).Forget(); });
        // A tap on a present receives just that one, by the same way as the button for all.
        _presentList->OnItemClicked<Present>([this](Present present) { Receive({present->userPresentId}).Forget(); });
        SetSort();
    }

    // Saves the other order first, because SetSort and Sorted read it back from the local save.
    void OnClickSort()
    {
        LocalSavePresent::Instance().SetSort(IsNewestFirst() ? PresentSortType::OLD : PresentSortType::NEW);
        SetSort();
    }

    // Takes the ids of all waiting presents from the store, not from the list on screen. The ids
    // move into the task of Receive, so it does not depend on this function's local vector.
    Task<> OnClickReceiveAll()
    {
        std::vector<std::string> ids;
        for (const Present& present : Store<UserPresent>().All())
            ids.push_back(present->userPresentId);
        return Receive(std::move(ids));
    }

    void OnClickClose() { Close(); }

private:
    // Redraws the label of the order and the list of the active pane. The other list is left
    // alone, and catches up when its tab is opened.
    void SetSort()
    {
        _sortButton->SetText(
            Message(IsNewestFirst() ? Msg::COMMON_LABEL_NEWEST_FIRST : Msg::COMMON_LABEL_OLDEST_FIRST));
        if (_historyPane->IsActive())
        {
            if (_history)
                _historyList->SetItems(Sorted(*_history, &UserPresentModel::receivedAt));
            return;
        }
        _presentList->SetItems(Sorted(Store<UserPresent>().All(), &UserPresentModel::rewardAddedAt));
        // With nothing waiting there is nothing to ask for, so the button is off.
        _receiveAllButton->SetEnable(!Store<UserPresent>().All().empty());
    }

    // The panes switch before the request, so the tab reacts at once. If the player turns back
    // during the wait, the answer is still kept, and SetSort fills whichever pane is active by
    // then. When the request fails, the history of an earlier visit stays and is shown.
    Task<> OnClickTab(int index)
    {
        _presentPane->SetActive(index == 0);
        _historyPane->SetActive(index == 1);
        if (index == 1)
            if (const auto answer = co_await UserPresentHistoryRequest().Post({}); answer.ok)
                _history = answer->user_present;
        SetSort();
    }

    // Sends the ids, shows what came of them, then fetches the list anew. A failed receipt ends
    // here without touching the list.
    Task<> Receive(std::vector<std::string> ids)
    {
        const auto answer = co_await UserPresentReceiveRequest().Post({.ids = std::move(ids)});
        if (!answer.ok)
            co_return;
        if (answer->changes->reward.empty())
            co_return Shop::Tell(Message(Msg::PRESENT_NOTHING_RECEIVED), false);

        // The server may take some presents and leave others; those it left are named in the
        // answer, and one is enough for the caution under the rewards.
        const bool isAll = answer->extra.not_received_ids.empty();
        co_await RewardListPopup::ShowRewardListPopup(
            {.rewards = answer->changes->reward, .caution = isAll ? "" : Message(Msg::PRESENT_SOME_NOT_RECEIVED)});
        // The list is redrawn from the store after a good answer; otherwise it stays as it was.
        if ((co_await UserPresentListRequest().Post(
                 {.sort = std::to_underlying(LocalSavePresent::Instance().sortType)}))
                .ok)
            SetSort();
    }

    std::optional<Rows<UserPresentModel>> _history; // none before it is known: an empty one says so
};
COMPONENT(PresentBoxViewController, OnClickSort, OnClickReceiveAll, OnClickClose)

Task<> ShowPresentBox()
{
    co_await OpenView<PresentBoxViewController>();
}
