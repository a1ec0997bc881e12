/*
 * Shows one deck as a row of slots and opens the card list or the card details for a slot. A tap
 * opens the list with handlers that carry a SlotEdit, a small copy of the deck number, the slot
 * and the list. Own cards are saved through a request to the server, while a borrowed card is kept
 * in the supporter store. The last slot is special throughout: a borrowed card lies over the own
 * card there, and both have to be considered in each edit.
 */
#include "quest/deck/QuestDeckUnit.h"

#include "api/userdata/UserSupporter.h"
#include "card/detail/CardDetailPopup.h"
#include "card/list/CardListPopup.h"
#include "engine/base/ComponentClass.h"
#include "quest/deck/DeckQuestUtil.h"
#include "quest/deck/QuestDeckCardUnit.h"
#include "quest/deck/QuestDeckController.h"
#include "shell/popup/MessagePopup.h"
#include "shell/tooltip/YarboTooltipManager.h"

COMPONENT(QuestDeckUnit, OnClickCard, OnLongTapCard)

using namespace DeckQuestUtil;

namespace
{
/// Null on a page that borrows nothing.
Row<SupportersModel> SupportOf(int deckNo)
{
    const UserSupporter& supporters = Store<UserSupporter>();
    return supporters.supportCardMode != SupportTab::NONE ? supporters.GetByDeckNo(deckNo) : nullptr;
}

/// What a choice in the card list does to one slot. The cell may show another deck by then.
struct SlotEdit
{
    int deckNo;
    int index;
    Ptr<CardListPopup> list;

    Row<UserDeckModel> Deck() const { return Store<UserDeck>().GetByDeckNo(deckNo); }

    static Task<> Refuse() { co_await YarboTooltipManager::Instance()->ShowPopTooltip(Message(Msg::DECK_SAME_CARD)); }

    // Takes itself by value, so the coroutine frame has its own copy and does not depend on the
    // handler that started it. The same holds for the other coroutines here that take self.
    Task<> CardChangeProcess(this SlotEdit self, int cardId)
    {
        const auto support = SupportOf(self.deckNo);
        if (!CanPlace(self.index, cardId, support.get()))
            co_return co_await Refuse();
        // Closed only after the check, so that a refused card leaves the list open for another
        // choice.
        self.list->Close(true);
        const std::string id = Store<UserCard>().GetCardByCardId(cardId)->userCardId;
        // An own card in the last slot replaces the borrowed one, but only once the server has
        // accepted it. After a refusal the borrowed card stays.
        if (co_await PostDeckUpdateRequest(self.deckNo, Place(*self.Deck(), self.index, id, support != nullptr)) &&
            self.index == GetSupporterIndex())
            Store<UserSupporter>().UnlockSupportCard(self.deckNo);
    }

    /// The server hears of a borrowed card only when a battle starts.
    Task<> CardChangeProcessForSupport(this SlotEdit self, Row<SupportersModel> supporter)
    {
        if (!CanBorrow(*self.Deck(), supporter->support_user_card.cardId))
            co_return co_await Refuse();
        // The question is asked only when a borrowed card would be replaced. A "no" leaves both
        // the list and the present card in place.
        if (SupportOf(self.deckNo))
        {
            const auto question = co_await OpenPopup<MessagePopup>(
                {.title = Message(Msg::COMMON_LABLE_CONFIRM), .message = Message(Msg::DECK_CHANGE_SUPPORT)});
            question->SetPositiveButtonSE("se_card");
            if (!co_await question->WaitForAnswer())
                co_return;
        }
        self.list->Close(true);
        Store<UserSupporter>().UpdateSupporter(self.deckNo, supporter);
    }

    // Not a coroutine: the slots are moved into the request, so this object is not needed once the
    // call returns.
    Task<bool> Empty() const
    {
        Slots slots = GetSlots(*Deck());
        slots.at(index).clear();
        return PostDeckUpdateRequest(deckNo, std::move(slots));
    }

    // Clears the own card underneath as well, since it would otherwise come into view when the
    // borrowed one goes. The borrowed card is released only if that request succeeds.
    Task<> UnlockSupportCard(this SlotEdit self)
    {
        self.list->Close(true);
        if (co_await self.Empty())
            Store<UserSupporter>().UnlockSupportCard(self.deckNo);
    }
};
} // namespace

void QuestDeckUnit::UpdateContent(const DeckInView& deck)
{
    auto cards = GetCardList(*Store<UserDeck>().GetByDeckNo(deck.deckNo));
    // The number of slots and the number of units in the layout may differ. Surplus units get a
    // null card and are drawn empty.
    cards.resize(_cardList.size());
    const auto support = SupportOf(deck.deckNo);
    // The invitation to borrow appears only in normal mode; in the others a blank last slot looks
    // like the rest.
    const bool offersSupport = Store<UserSupporter>().supportCardMode == SupportTab::NORMAL;
    for (int i = 0; i < std::ssize(_cardList); i++)
    {
        const bool isSupportSlot = i == GetSupporterIndex();
        (isSupportSlot && support ? _cardList[i]->InitializeSupportCard(*support, deck.eventId)
                                  : _cardList[i]->Initialize(cards[i], isSupportSlot && offersSupport, deck.eventId))
            .Forget();
    }
}

Task<> QuestDeckUnit::OnClickCard(int index)
{
    // Copied out at once, because the cell may be given another deck while the list is open.
    const auto [deckNo, eventId] = GetItem();
    const Ptr<QuestDeckController> controller = GetNode().GetInParents<QuestDeckController>();
    const auto cardIds = GetCardIdList(*Store<UserDeck>().GetByDeckNo(deckNo));
    const auto support = SupportOf(deckNo);
    const bool isSupportSlot = index == GetSupporterIndex();
    // The list does not close itself on a tap, since the handlers below decide that after their
    // checks. It gets the own card ids together with the borrowed card, so it knows what the deck
    // already uses.
    const auto list = co_await OpenPopup<CardListPopup>(
        {.eventId = eventId,
         .clickCardToClose = false,
         .lockCardId = cardIds.at(index),
         .organizedCardList = cardIds,
         .organizedSupportCard = support ? support->support_user_card.cardId : 0,
         .organizedSupportCardUser = support ? support->support_user.userId : "",
         .supportType = isSupportSlot ? Store<UserSupporter>().supportCardMode : SupportTab::NONE,
         .isChangeSupportCard = isSupportSlot && support,
         .isExchangeSupportCard = support != nullptr,
         .customSE = "se_card"});

    const SlotEdit edit{deckNo, index, list};
    CardListPopup::Data& data = list->GetData();
    data.onClickCard = [edit](int cardId) { edit.CardChangeProcess(cardId).Forget(); };
    data.onUnlockCard = [edit](int) { edit.Empty().Forget(); };
    data.onClickSupportCard = [edit](Row<SupportersModel> lent) { edit.CardChangeProcessForSupport(lent).Forget(); };
    data.onUnlockSupportCard = [edit] { edit.UnlockSupportCard().Forget(); };
    data.onLongTapCard = [](int cardId, std::vector<int> ids)
    { CardDetailPopup::ShowCardDetailPopup(cardId, DisplayStatusType::USER, std::move(ids)).Forget(); };

    controller->onSlotSelected.Publish(deckNo, index);
    co_await list->WaitForAnswer(); // ends here when the way to another page sweeps the list away
    // The page may be gone after the wait, and the controller with it. The pair (0, -1) then tells
    // listeners that no slot is open.
    if (controller)
        controller->onSlotSelected.Publish(0, -1);
}

Task<> QuestDeckUnit::OnLongTapCard(int index)
{
    const auto [deckNo, eventId] = GetItem();
    auto cardIds = GetCardIdList(*Store<UserDeck>().GetByDeckNo(deckNo));
    const auto support = SupportOf(deckNo);
    // For the other slots the details are those of the player's own card, even if the deck has a
    // borrowed one.
    const auto borrowed = index == GetSupporterIndex() ? support : nullptr;
    const int cardId = borrowed ? borrowed->support_user_card.cardId : cardIds.at(index);
    if (cardId == 0)
        co_return;
    // The own card under the borrowed one is not in use and is left out of the cards to browse.
    // With support, {11, 0, 13, 14, 15} becomes {11, 13, 14} after the empty slots go too. The
    // card id was read above, before the list shrinks.
    if (support)
        cardIds.pop_back();
    std::erase(cardIds, 0);
    co_await CardDetailPopup::ShowCardDetailPopup(cardId, borrowed ? DisplayStatusType::OTHER : DisplayStatusType::USER,
                                                  cardIds, borrowed, eventId);
}
