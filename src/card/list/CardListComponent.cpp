/*
 * Turns the player's cards into grid cells in two stages: SetCardList filters and sorts the ids,
 * then SetItemList brings the deck forward and adds the marks. _data holds the current choices and
 * _cardIdList the order that came of them, so a change of direction can skip the first stage.
 * Server updates raise a flag that ReSortIfTargetIdNotZero uses up later, though an update to an
 * unlisted card makes it run at once. SetData has to come first, since it brings the callbacks and
 * starts the subscriptions.
 */
#include "card/list/CardListComponent.h"

#include "api/localsave/LocalSaveCardList.h"
#include "api/userdata/UserAccessory.h"
#include "api/userdata/UserCard.h"
#include "card/list/CardListRefinePopup.h"
#include "card/list/CardListSortPopup.h"
#include "card/list/SortUtil.h"
#include "controls/button/BaseTextButton.h"
#include "controls/list/GridView.h"
#include "controls/text/BaseText.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Message.h"

COMPONENT(CardListComponent, OnClickRefinePopup, OnClickSortPopup, OnClickOrder)

std::vector<int> CardListComponent::SetCardList(const Data& data)
{
    std::vector<const UserCardModel*> cards;
    for (const auto& card : Store<UserCard>().All())
        if (data.skillTypeList.empty() && data.Lets(Master<CardMasterAccessor>().Require(card->cardId)))
            cards.push_back(card.get());
    // With NONE the cards stay in the order of the store, and orderBy has no effect here.
    if (data.cardSortType != CardSortType::NONE)
        return SortUtil::Card(cards, data.cardSortType, data.orderBy == OrderBy::DESC);

    std::vector<int> ids;
    for (const UserCardModel* card : cards)
        ids.push_back(card->cardId);
    return ids;
}

std::vector<CardMCellData> CardListComponent::SetItemList(std::vector<int>& cardIdList, const Data& data)
{
    const UserCard& owned = Store<UserCard>();
    // Walks backwards because each card goes to the very front. With the deck {5, 0, 9} and the
    // list {3, 9, 5}, first 9 and then 5 is moved, which gives {5, 9, 3}. A deck card that the
    // refine choice left out is put in all the same, while empty slots and cards the player does
    // not own are passed over.
    for (const int id : data.organizedCardList | std::views::reverse)
        if (id > 0 && owned.GetCardByCardId(id))
        {
            std::erase(cardIdList, id);
            cardIdList.insert(cardIdList.begin(), id);
        }

    // Tells which status value belongs to the sort key. If there is one, it becomes the number
    // under the card; if not, the level is shown there with its label.
    const auto shownStatus = SortUtil::ShownStatus(data.cardSortType);
    std::vector<CardMCellData> cells;
    cells.reserve(cardIdList.size());
    for (const int id : cardIdList)
    {
        const auto card = owned.GetCardByCardId(id);
        if (!card)
            continue;
        // Cards in the deck are exempt from the member lock, and an empty deck locks nobody. If a
        // member is in lockMemberIdList, her other cards are locked, but the one in the deck is
        // not.
        const bool isInDeck = Entries::Contains(data.organizedCardList, id);
        const bool isEdited = id == data.lockCardId;
        cells.push_back({
            .cardId = id,
            .imageId = card->imageId,
            .lockCard = isEdited,
            .lockMember = !data.organizedCardList.empty() && !isInDeck &&
                          Entries::Contains(data.lockMemberIdList, Master<CardMasterAccessor>().Require(id).memberId),
            .isComposition = isInDeck,
            .isBottomLabelObj = !shownStatus,
            .evolve = card->evolve,
            .bottomNum = std::to_string(shownStatus ? SortUtil::StatusOf(*card).*shownStatus : card->level),
            .customSE = isEdited ? "se_close" : data.customSE,
        });
    }
    // The deck stands in slot order, so the edited card need not be first yet. Rotating keeps the
    // order of the others: {5, 9, 3} with 9 being edited becomes {9, 5, 3}. Only the cells move;
    // cardIdList stays as it was.
    if (const auto edited = std::ranges::find(cells, true, &CardMCellData::lockCard); edited != cells.end())
        std::rotate(cells.begin(), edited, edited + 1);
    return cells;
}

void CardListComponent::SetData(Data data)
{
    _data = std::move(data);
    const LocalSaveCardList& saved = LocalSaveCardList::Instance();
    // Assigns just the CardRefine part, so the saved choice replaces the caller's while the deck,
    // callbacks and sort key stay.
    static_cast<CardRefine&>(_data) = CardRefine::KeptIn(saved);
    if (saved.isDefaultWhereOn)
        _data.skillTypeList = saved.selectedSkillTypeList;
    SetWhereOnOff(saved.isDefaultWhereOn && saved.IsWhereOn(_data.eventId));

    // Ends the subscription of an earlier SetData before the rebuild. Otherwise a scroll event
    // from the new items could overwrite the position that is restored right after.
    _scrolling = {};
    Rebuild();
    _gridView->SetScrollPosition(_data.scrollPosition);
    _scrolling = _gridView->onScroll.Subscribe([this] { _data.scrollPosition = _gridView->GetScrollPosition(); });
    _cardChanges = ServerObverver::UserCard::UpdateSubject.Subscribe(
        [this](const Rows<UserCardModel>& changed)
        {
            // Has to be set before the call below, which does nothing without it.
            _hasChanges = true;
            const auto isListed = [this](const auto& card) { return Entries::Contains(_cardIdList, card->cardId); };
            if (!std::ranges::all_of(changed, isListed))
                ReSortIfTargetIdNotZero(); // a new card may have come over the page, to which nobody returns then
        });
    _accessoryChanges =
        ServerObverver::UserAccessory::UpdateSubject.Subscribe([this](const auto&) { _hasChanges = true; });
    dataObserver.Publish(_data);
}

void CardListComponent::ReSortIfTargetIdNotZero()
{
    // Reads and clears the flag in one step, so a second call without new changes leaves the list
    // alone.
    if (std::exchange(_hasChanges, false))
        Rebuild(false);
}

void CardListComponent::Rebuild(bool toTop)
{
    _cardIdList = SetCardList(_data);
    ShowCells(toTop);
}

void CardListComponent::ShowCells(bool toTop)
{
    std::vector<CardMCellData> cells = SetItemList(_cardIdList, _data);
    for (CardMCellData& cell : cells)
    {
        cell.isShowBadge = _isShowBadge;
        cell.onClick = _data.onClickCard;
        cell.onUnLockCard = _data.onUnlockCard;
        // Without a callback from the caller the cell gets no long-tap handler at all. The ids are
        // read at the time of the tap, so they are in the order of that moment.
        if (_data.onLongTapCard)
            cell.onLongTap = [this](int cardId) { _data.onLongTapCard(cardId, _cardIdList); };
    }
    _countText->SetText(std::ssize(cells));
    _sortButton->SetText(CardUtil::GetSortMessage(_data.cardSortType));
    _btnOrder->SetText(CardListSortPopup::OrderName(_data.orderBy));
    _gridView->SetItems(std::move(cells), toTop);
}

void CardListComponent::SetWhereOnOff(bool isOn)
{
    using enum YarboConfig::FontColorType;
    _whereButton->SetText(isOn ? Message(Msg::COMMON_LABEL_ON) : Message(Msg::COMMON_LABEL_OFF));
    _whereButton->SetTextColor(isOn ? red1 : green1);
}

Task<> CardListComponent::OnClickRefinePopup()
{
    LocalSaveCardList& saved = LocalSaveCardList::Instance();
    const auto choice = co_await CardListRefinePopup::ShowCardListRefinePopup({_data, saved.isDefaultWhereOn});
    // The player may have dismissed the popup, or this component may be gone after the wait, so no
    // member may be touched before this check.
    if (!choice || !Exists())
        co_return;
    static_cast<CardRefine&>(_data) = choice->param;
    Rebuild();
    dataObserver.Publish(_data);

    choice->param.WriteTo(saved, choice->isKeep);
    saved.selectedSkillTypeList = _data.skillTypeList;
    saved.SetEventSelectedIdList(_data.eventId, {}); // the popup offers no choices of an event
    SetWhereOnOff(saved.IsWhereOn(_data.eventId));
    LocalSaveCardList::Save();
}

Task<> CardListComponent::OnClickSortPopup()
{
    using enum CardSortType;
    const auto key = co_await CardListSortPopup::ShowCardSortPopup(_data.cardSortType,
                                                                   {RARITY, LEVEL, HP, GET, ATTACK, DEFENSE, RANK});
    if (!key || !Exists())
        co_return;
    _data.cardSortType = *key;
    Rebuild();
    dataObserver.Publish(_data);
}

void CardListComponent::OnClickOrder()
{
    _data.orderBy = CardListSortPopup::Reversed(_data.orderBy);
    // Turning the ids round saves a new sort, and ShowCells then puts the deck back in front in
    // its own order. With the deck {5, 9}, the list {5, 9, 3, 1} turns into {1, 3, 9, 5} and ends
    // as {5, 9, 1, 3}.
    std::ranges::reverse(_cardIdList);
    ShowCells();
    dataObserver.Publish(_data);
}
