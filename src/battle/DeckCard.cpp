/*
 * Gathers the cards that go into battle from the stores of decks, cards, accessories and
 * supporters. AllOf walks the slots of a deck and uses Own for the player's cards and Lent for the
 * borrowed one. Both give the same kind of rows, so Status can add up card and accessories without
 * asking who owns them.
 */
#include "battle/DeckCard.h"

#include "api/userdata/Store.h"
#include "api/userdata/UserAccessory.h"
#include "api/userdata/UserCard.h"
#include "api/userdata/UserDeck.h"
#include "api/userdata/UserSupporter.h"

namespace
{
DeckCard Own(int slot, const std::string& userCardId)
{
    DeckCard card{slot, Store<UserCard>().GetById(userCardId)};
    if (!card.userCard)
        throw std::runtime_error(fmt::format("the deck has the card {}, which the player does not own", userCardId));
    // An accessory that the store does not know is skipped, whereas a missing card above stops the
    // whole deck.
    for (const std::string& id : card.userCard->userAccessoryIds)
        if (const auto accessory = Store<UserAccessory>().GetByUserAccessoryId(id))
            card.userAccessories.push_back(accessory);
    return card;
}

DeckCard Lent(int slot, const Row<SupportersModel>& supporter)
{
    const SupportUserCardModel& lent = supporter->support_user_card;
    // The supporter's row is kept beside the copied data, since it alone marks the card as lent.
    DeckCard card{.slot = slot, .supporter = supporter};
    card.userCard = MakeRow(UserCardModel{.userCardId = lent.userCardId,
                                          .cardId = lent.cardId,
                                          .level = lent.level,
                                          .evolve = lent.evolve,
                                          .exceed = lent.exceed,
                                          .activeSkillIds = lent.activeSkillIds,
                                          .imageId = lent.imageId,
                                          .userAccessoryIds = lent.userAccessoryIds});
    for (const SupportUserAccessoryModel& accessory : supporter->support_user_accessory)
        if (!accessory.userAccessoryId.empty() && accessory.accessoryId != 0)
            card.userAccessories.push_back(MakeRow(UserAccessoryModel{.userId = supporter->support_user.userId,
                                                                      .userAccessoryId = accessory.userAccessoryId,
                                                                      .accessoryId = accessory.accessoryId,
                                                                      .level = accessory.level}));
    return card;
}
} // namespace

std::vector<DeckCard> DeckCard::AllOf(int deckNo)
{
    const std::vector<std::string> ids = Store<UserDeck>().GetCardIds(deckNo);
    const Row<SupportersModel> supporter = Store<UserSupporter>().GetByDeckNo(deckNo);
    std::vector<DeckCard> cards;
    // With five slots, slot 2 empty and a supporter, the result holds slots 0, 1, 3 and 4. A
    // position in the list is therefore not a slot, and `slot` has to be read instead. A deck with
    // no slots gives no cards, not even the lent one.
    for (int slot = 0; slot < std::ssize(ids); slot++)
    {
        // Tested before the deck's own entry, so the lent card also fills a last slot that is
        // empty.
        if (supporter && slot == std::ssize(ids) - 1)
            cards.push_back(Lent(slot, supporter));
        else if (!ids[slot].empty())
            cards.push_back(Own(slot, ids[slot]));
    }
    return cards;
}

StatusGrowth::Status DeckCard::Status() const
{
    // Needs `userCard` to be set, which AllOf ensures.
    StatusGrowth::Status status = CardUtil::GetStatus(*userCard);
    for (const auto& accessory : userAccessories)
        status = status + AccessoryUtil::GetStatus(accessory.get());
    return status;
}
