/*
 * Asks the player to confirm some skips and to pick the deck for them. SetData shows the costs in
 * tickets and stamina, and the carousel of decks writes the number of the deck on show into
 * _choice. The button to the deck page hands back the same choice, flagged so that the caller goes
 * there instead of skipping.
 */
#include "quest/detail/QuestSkipConfirmPopup.h"

#include "api/userdata/UserCard.h"
#include "api/userdata/UserInfo.h"
#include "api/userdata/UserItem.h"
#include "controls/carousel/AppSnapController.h"
#include "controls/icon/CardSUnit.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/tables/Message.h"
#include "quest/deck/DeckQuestUtil.h"
#include "shell/tooltip/YarboTooltipManager.h"

/// The cards stand over the marks of their empty slots.
class QuestSkipConfirmDeckCell : public WaitingListCell<Row<UserDeckModel>>
{
public:
    std::vector<Ptr<CardSUnit>> _cardCells;
    FIELDS(WaitingListCell, _cardCells)

protected:
    Task<> Fill(Row<UserDeckModel> deck) override
    {
        auto cards = DeckQuestUtil::GetCardList(*deck);
        // Padded with null or cut to the number of slots: with 5 slots and 3 cards, the last two
        // are hidden. Without the padding, cards of a deck shown earlier could stay there.
        cards.resize(_cardCells.size());
        std::vector<Task<>> pictures;
        for (std::size_t i = 0; i < cards.size(); i++)
        {
            _cardCells[i]->GetNode().SetActive(cards[i] != nullptr);
            if (cards[i])
                pictures.push_back(_cardCells[i]->SetData({cards[i]->cardId, cards[i]->imageId}));
        }
        return WhenAll(std::move(pictures));
    }
};
COMPONENT(QuestSkipConfirmDeckCell)
COMPONENT(QuestSkipConfirmPopup, OnClickGotoDeck)

Task<std::optional<QuestSkipConfirmPopup::Choice>> QuestSkipConfirmPopup::ShowQuestSkipConfirmPopup(Data data)
{
    return Ask<QuestSkipConfirmPopup>(data);
}

void QuestSkipConfirmPopup::SetData(const Data& data)
{
    SpriteLoader::reward.LoadItemImage(data.skipTicketId, _ticketIconImage).Forget();
    // The count is passed in, so ShowCosts need not know where the tickets are kept.
    ShowCosts(data, Store<UserItem>().GetNumberByItemId(data.skipTicketId));
}

void QuestSkipConfirmPopup::ShowCosts(const Data& data, int tickets)
{
    _ticketTextBeforeUse->SetText(tickets);
    _ticketTextAfterUse->SetText(tickets - data.skipCount);
    const int stamina = Store<UserInfo>().GetStaminaCount(StaminaType::STAMINA);
    _staminaTextBeforeUse->SetText(stamina);
    // For 3 skips at 10 each, a stamina of 100 becomes 70.
    _staminaTextAfterUse->SetText(stamina - data.skipCount * data.useStamina);
    _staminaCautionText->SetText(Message(Msg::QUEST_STAMINA_USE_BY_SKIP_TICKET, data.useStamina));

    const Rows<UserDeckModel> decks = Store<UserDeck>().All();
    const auto first = std::ranges::find(decks, _choice.deckNo, &UserDeckModel::deckNo);
    // Starts at the deck whose number is in _choice, or at the first if it isn't found. The
    // callback holds its own copy of decks, as it can run after this method has ended.
    _snapController->Initialize(decks, first == decks.end() ? 0 : static_cast<int>(first - decks.begin()),
                                [this, decks](int index)
                                {
                                    const UserDeckModel& deck = *decks.at(index);
                                    _choice.deckNo = deck.deckNo;
                                    _deckName->SetText(AsPlainText(deck.name));
                                    SetPositiveButtonEnable(DeckQuestUtil::IsAllSet(deck, false));
                                });
}

Task<> QuestSkipConfirmPopup::OnClickPositiveDisabled()
{
    co_await YarboTooltipManager::Instance()->ShowPopTooltip(Message(Msg::QUEST_DECK_NOT_SET));
}

void QuestSkipConfirmPopup::OnClickGotoDeck()
{
    // Set before closing, so that the answer carries it. This way out doesn't depend on the
    // positive button, which is off for a deck that isn't all set.
    _choice.wantsDeckPage = true;
    Close(true);
}
