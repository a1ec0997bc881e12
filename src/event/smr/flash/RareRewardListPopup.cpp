/*
 * Fills the popup with one tab per member of the current term and shows the rare rewards of the
 * chosen one. Tabs and arrows share one index into the member list: an arrow asks the tab
 * controller for a neighbour, and the controller's callback refreshes the list and the arrows.
 */
#include "event/smr/flash/RareRewardListPopup.h"

#include "controls/carousel/ArrowButtonControllers.h"
#include "controls/list/GridView.h"
#include "controls/tab/TabControllerWithSelectionAnimation.h"
#include "core/util/CollectionExtensions.h"
#include "event/smr/flash/FlashBattle.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Member.h"

COMPONENT(EventSmrFlashBattleRareRewardListPopup, OnClickArrowLeft, OnClickArrowRight)

Task<> EventSmrFlashBattleRareRewardListPopup::ShowFlashBattleRareRewardListPopup(Data data)
{
    co_await OpenPopup<EventSmrFlashBattleRareRewardListPopup>(data);
}

void EventSmrFlashBattleRareRewardListPopup::SetData(const Data& data)
{
    _eventId = data.eventId;
    if (const auto* term = FlashBattle::GetTerm(_eventId))
        _memberIds = FlashBattle::GetMemberIds(*term);
    // Exactly one of the content and the notice is visible.
    _root->SetActive(!_memberIds.empty());
    _noTerm->SetActive(_memberIds.empty());
    if (_memberIds.empty())
        return;

    std::vector<std::string> names;
    // In the order of the ids, so that a tab's index is also the index of its member.
    for (const int memberId : _memberIds)
        names.push_back(Master<MemberMasterAccessor>().Require(memberId).name);
    // A member outside the term falls back to the first tab: among 4, 7 and 9, member 7 gives 1
    // and member 2 gives 0.
    const int first =
        std::max(CollectionExtensions::FindIndex(_memberIds, [&](int id) { return id == data.memberId; }), 0);
    _tabController->Initialize(first, [this](int index) { RefreshList(index); }, std::move(names));
    _header->SetActive(_memberIds.size() > 1);
    _arrowButtonController->SetNumberOfPages(static_cast<int>(_memberIds.size()));
    RefreshList(first);
}

void EventSmrFlashBattleRareRewardListPopup::SetSelectedTab(int index)
{
    // At the ends the arrows stay put: with 3 pages, 3 becomes 2 and -1 becomes 0.
    _tabController->SelectTab(std::clamp(index, 0, _arrowButtonController->NumberOfPages() - 1));
}

void EventSmrFlashBattleRareRewardListPopup::RefreshList(int index)
{
    _currentIndex = index;
    _gridView->SetItems(FlashBattle::GetRareRewards(_eventId, _memberIds.at(index)));
    _arrowButtonController->UpdateIndex(index);
}
