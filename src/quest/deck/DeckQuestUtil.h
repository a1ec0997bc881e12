#pragma once

#include "api/userdata/UserDeck.h"
#include "engine/base/Task.h"

struct SupportersModel;

/// The rules of decks. A deck's last slot is the one that a borrowed card may cover.
namespace DeckQuestUtil
{
using Slots = std::vector<std::string>; // user card ids; "" is an empty slot

int SlotCount();
inline int GetSupporterIndex()
{
    return SlotCount() - 1;
}
/// One for each slot, however long the deck's own list is.
Slots GetSlots(const UserDeckModel& deck);
/// Null for an empty slot.
Rows<UserCardModel> GetCardList(const UserDeckModel& deck);
/// 0 for an empty slot.
std::vector<int> GetCardIdList(const UserDeckModel& deck);
bool IsAllSet(const UserDeckModel& deck, bool hasSupport);

/// A card that is in the deck already changes places with the one in that slot, unless a borrowed card covers that one.
Slots Place(const UserDeckModel& deck, int index, const std::string& userCardId, bool hasSupport);
/// No own card beside a borrowed one may be the same card.
bool CanPlace(int index, int cardId, const SupportersModel* support);
bool CanBorrow(const UserDeckModel& deck, int cardId);

/// Saves other cards under the deck's name. Only the answer changes the store; false when the server refused.
Task<bool> PostDeckUpdateRequest(int deckNo, Slots userCardIds);
Task<bool> Reset(int deckNo);

/// The strongest cards: first those of both a wanted member and attribute, then of the members, then of the attributes,
/// then any. It holds copies, so the choice may be made on any thread.
class AutoDeck
{
public:
    AutoDeck();
    Slots GetAutoDeckList(const std::vector<int>& attributes, const std::vector<int>& memberIds) const;

private:
    struct Candidate
    {
        Row<UserCardModel> card;
        int strength;
        int memberId;
        int attribute;
    };
    std::vector<Candidate> _candidates;
    std::size_t _limit;
};
} // namespace DeckQuestUtil
