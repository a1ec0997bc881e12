#include "world/server/Endpoint.h"

namespace server
{

namespace
{

struct DeckUpdatePost : Record
{
    int deckNo = 0;
    std::string name;
    std::vector<std::string> userCardIds;
    FIELDS(Record, deckNo, name, userCardIds)
};

struct DeckUpdateAnswer : Record
{
    std::vector<UserDeckModel> user_deck;
    FIELDS(Record, user_deck)
};

Answer UpdateDeck(Call& call, const DeckUpdatePost& post)
{
    const auto deck = std::ranges::find(call.player.user_deck, post.deckNo, &UserDeckModel::deckNo);
    if (deck == call.player.user_deck.end() || post.userCardIds.size() > deck->userCardIds.size())
        return Refuse(impossible, "このデッキは使えません");
    for (const std::string& id : post.userCardIds)
        if (!id.empty() && (!call.player.OwnsCard(id) || std::ranges::count(post.userCardIds, id) > 1))
            return Refuse(impossible, "このカードは使えません");

    deck->name = post.name;
    const std::size_t slots = deck->userCardIds.size();
    deck->userCardIds = post.userCardIds;
    deck->userCardIds.resize(slots);
    DeckUpdateAnswer answer;
    answer.user_deck = {*deck};
    return answer;
}

const Endpoint endpoints[] = {
    {"api/deck/update", UpdateDeck},
};

} // namespace

} // namespace server
