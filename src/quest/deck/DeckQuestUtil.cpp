/*
 * Holds the rules for what a deck may contain and sends changed decks to the server. The functions
 * that place or check cards work on copies of the slot list and change no stored data; the result
 * goes to PostDeckUpdateRequest to be saved. AutoDeck gathers the player's cards with their
 * strength first and ranks them in a separate step.
 */
#include "quest/deck/DeckQuestUtil.h"

#include "api/endpoints/DeckRequests.h"
#include "api/userdata/UserAccessory.h"
#include "api/userdata/UserCard.h"
#include "api/userdata/UserSupporter.h"
#include "masterdata/Constant.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"

namespace DeckQuestUtil
{
int SlotCount()
{
    return Constant::DECK_SLOT_MAX_COUNT();
}

Slots GetSlots(const UserDeckModel& deck)
{
    Slots slots = deck.userCardIds;
    // Fills a short list with empty ids and cuts a long one, so callers can index every slot.
    slots.resize(SlotCount());
    return slots;
}

Rows<UserCardModel> GetCardList(const UserDeckModel& deck)
{
    Rows<UserCardModel> cards;
    for (const std::string& id : GetSlots(deck))
        cards.push_back(Store<UserCard>().GetById(id));
    return cards;
}

std::vector<int> GetCardIdList(const UserDeckModel& deck)
{
    std::vector<int> ids;
    for (const auto& card : GetCardList(deck))
        ids.push_back(card ? card->cardId : 0);
    return ids;
}

bool IsAllSet(const UserDeckModel& deck, bool hasSupport)
{
    std::span own(deck.userCardIds);
    // The last own card lies under the borrowed one and must not count beside it. With 5 slots and
    // the own ids {a, "", c, d, e}, the first four give 3, plus 1 borrowed is 4, so the deck is
    // not complete.
    if (hasSupport && !own.empty())
        own = own.first(own.size() - 1);
    return std::ssize(own) - std::ranges::count(own, "") + hasSupport >= SlotCount();
}

Slots Place(const UserDeckModel& deck, int index, const std::string& userCardId, bool hasSupport)
{
    Slots slots = GetSlots(deck);
    // In {a, b, c}, placing c at 0 gives {c, b, a}. If a borrowed card covers the target slot, the
    // former place becomes empty instead, so the hidden card does not turn up there.
    if (const auto former = std::ranges::find(slots, userCardId); former != slots.end())
        *former = hasSupport && index == GetSupporterIndex() ? "" : slots.at(index);
    slots.at(index) = userCardId;
    return slots;
}

bool CanPlace(int index, int cardId, const SupportersModel* support)
{
    // The borrowed card's own slot is exempt, since an own card placed there replaces it.
    return !support || support->support_user_card.cardId != cardId || index == GetSupporterIndex();
}

bool CanBorrow(const UserDeckModel& deck, int cardId)
{
    const auto own = GetCardIdList(deck);
    // The last slot is left out because the borrowed card will cover it.
    return std::count(own.begin(), own.end() - 1, cardId) == 0;
}

Task<bool> PostDeckUpdateRequest(int deckNo, Slots userCardIds)
{
    // Copied before the request, because the stored row may be replaced while the answer is
    // awaited.
    const std::string name = Store<UserDeck>().GetByDeckNo(deckNo)->name;
    co_return (co_await DeckUpdateRequest().Post({.deckNo = deckNo, .name = name, .userCardIds = userCardIds})).ok;
}

Task<bool> Reset(int deckNo)
{
    return PostDeckUpdateRequest(deckNo, Slots(SlotCount()));
}

AutoDeck::AutoDeck() : _limit(SlotCount())
{
    _candidates.reserve(Store<UserCard>().All().size());
    for (const auto& card : Store<UserCard>().All())
    {
        int strength = CardUtil::GetStatus(*card).total;
        // Worn accessories add to the strength, so a weaker card with good ones can come out
        // ahead.
        for (const std::string& id : card->userAccessoryIds)
            if (!id.empty())
                strength += AccessoryUtil::GetStatus(Store<UserAccessory>().GetByUserAccessoryId(id).get()).total;
        const DTOCard& row = Master<CardMasterAccessor>().Require(card->cardId);
        _candidates.push_back({card, strength, row.memberId, row.attribute});
    }
}

Slots AutoDeck::GetAutoDeckList(const std::vector<int>& attributes, const std::vector<int>& memberIds) const
{
    // Compared field by field in this order, smallest first. False sorts before true, which puts
    // wanted members first, and the strength is negated: 900 becomes -900 and comes before -700.
    // The index settles ties and leads back to the candidate.
    struct Rank
    {
        bool isOtherMember;
        bool isOtherAttribute;
        int weakness;
        int memberId;
        std::size_t index;
        auto operator<=>(const Rank&) const = default;
    };
    const auto lacks = [](const std::vector<int>& ids, int id) { return std::ranges::count(ids, id) == 0; };
    std::vector<Rank> ranks;
    ranks.reserve(_candidates.size());
    for (const Candidate& card : _candidates)
        ranks.push_back({lacks(memberIds, card.memberId), lacks(attributes, card.attribute), -card.strength,
                         card.memberId, ranks.size()});

    // A player with fewer cards than slots gets a shorter list.
    std::vector<Rank> best(std::min(_limit, ranks.size()));
    std::partial_sort_copy(ranks.begin(), ranks.end(), best.begin(), best.end());
    Slots chosen;
    for (const Rank& rank : best)
        chosen.push_back(_candidates[rank.index].card->userCardId);
    return chosen;
}
} // namespace DeckQuestUtil
