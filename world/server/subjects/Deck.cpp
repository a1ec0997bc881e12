#include "world/server/subjects/Deck.h"

#include "api/endpoints/DeckRequests.h"
#include "masterdata/tables/TutorialDeckorder.h"
#include "world/server/Handler.h"
#include "world/server/shared/Holdings.h"

namespace server::deck
{

namespace
{

void SetCards(Call& call, UserDeckModel& deck, const std::vector<std::string>& userCardIds)
{
    const std::size_t slots = Constant::DECK_SLOT_MAX_COUNT();
    Require(userCardIds.size() <= slots, "カードが多すぎます");
    for (const std::string& id : userCardIds)
        if (!id.empty())
            Require(std::ranges::count(userCardIds, OwnCard(call, id).userCardId) == 1, "同じカードは1枚までです");
    deck.userCardIds = userCardIds;
    deck.userCardIds.resize(slots);
}

void UpdateDeck(Call& call, const DeckUpdatePostData& post)
{
    UserDeckModel& deck = OwnDeck(call, post.deckNo);
    deck.name = Typed(post.name, 0, Constant::DECKNAME_MAX_LENGTH());
    SetCards(call, deck, post.userCardIds);
}

void MakeDecks(Call& call)
{
    for (int number = 1; number <= Constant::DECK_MAX_COUNT(); ++number)
    {
        UserDeckModel& deck = RowOf(call.State<Decks>().user_deck, &UserDeckModel::deckNo, number);
        deck.name = Constant::DECK_DEFAULT_NAME() + std::to_string(number);
        deck.createdAt = call.now.Format();
        SetCards(call, deck, {});
    }
    std::vector<std::string> first;
    for (const DTOTutorialDeckorder& row : Master<TutorialDeckorderMasterAccessor>().All())
        if (const auto* card = FindRow(call.State<Cards>().user_card, &UserCardModel::cardId, row.cardId))
            first.push_back(card->userCardId);
    first.resize(Constant::DECK_SLOT_MAX_COUNT());
    SetCards(call, OwnDeck(call, 1), first);
}

/// deck NUMBER CARD...
void PrepareDeck(Call& call, Words& words)
{
    UserDeckModel& deck = OwnDeck(call, words.Number());
    std::vector<std::string> cards;
    while (words.More())
        cards.push_back(OwnCard(call, words.Number()).userCardId);
    SetCards(call, deck, cards);
}

const Subject subject({
    .endpoints = {Handles<DeckUpdateRequest>(UpdateDeck)},
    .onRegister = MakeDecks,
    .lines = {{"deck", PrepareDeck}},
});

} // namespace

} // namespace server::deck

UserDeckModel& server::OwnDeck(Call& call, int deckNo)
{
    UserDeckModel* deck = FindRow(call.State<Decks>().user_deck, &UserDeckModel::deckNo, deckNo);
    Require(deck, "このデッキは使えません");
    return *deck;
}
