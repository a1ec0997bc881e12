/*
 * Checks that an event's bonus rate is worked out as it stood before a battle. The store already
 * contains what the battle brought, so GetTotalSpecialRate gets the received rewards as well and
 * has to leave them out of the count.
 */
#include "api/userdata/EventUserItem.h"
#include "api/userdata/UserCard.h"
#include "api/userdata/UserCardStorage.h"
#include "core/util/Constants.h"
#include "rules/EventCardUtil.h"
#include "tests/MasterTables.h"

#include <doctest/doctest.h>

TEST_CASE("what a battle has brought does not raise the rate at which its own points were paid")
{
    const MasterTables tables({
        {"/events", R"([{"id": 7, "type": "krs"}])"},
        {"/card", R"([{"id": 1, "memberId": 1}, {"id": 2, "memberId": 2}])"},
        {"/event/krs/7/special/card", R"([{"id": 1, "pointBonus": "0-5|1-10"}, {"id": 2, "pointBonus": "0-20"}])"},
        {"/constant", R"([{"id": 59, "name": "EVENT_BONUS_MAX_RATE", "value": "BADGE_LIMIT"}])"},
        {"/event/krs/7/constant", R"([{"id": 1, "name": "BADGE_LIMIT", "value": "10"}])"},
        {"/event/item/7", R"([{"id": 21, "type": "BonusBadge", "memberId": 1}])"},
    });
    Store<UserCard>().UpdateMap({MakeRow(UserCardModel{.userCardId = "a", .cardId = 1, .evolve = 1}),
                                 MakeRow(UserCardModel{.userCardId = "b", .cardId = 2})},
                                true);
    // A spare copy of card 1 lies in storage beside the evolved one and counts with the rate of
    // step 0, which is 5.
    Store<UserCardStorage>().UpdateMap({MakeRow(UserCardStorageModel{.cardId = 1, .number = 1})}, true);
    EventUserItemModel badges{.itemId = 21, .number = 3};
    badges.eventId = 7;
    Store<EventUserItem>().Update({MakeRow(badges)});

    const auto got = [](Constants::RewardType type, int id, int number)
    { return RewardModel{.type = std::to_underlying(type), .masterId = id, .number = number}; };
    using enum Constants::RewardType;
    // With nothing received the sum is 10 + 5 + 20 + 3 = 38. Receiving card 2 removes its 20.
    // Receiving card 1 once removes only the spare copy's 5, and receiving it twice removes the
    // evolved card's 10 too. Two received badges leave 3 - 2 = 1, while a plain item with id 2
    // changes nothing, although a card has the same id.
    const std::pair<EventCardUtil::Rewards, int> cases[] = {
        {{}, 10 + 5 + 20 + 3},
        {{got(CARD, 2, 1)}, 10 + 5 + 3},
        {{got(CARD, 1, 1)}, 10 + 20 + 3}, // a second one
        {{got(CARD, 1, 1), got(CARD, 1, 1)}, 20 + 3},
        {{got(EVENTITEM, 21, 2), got(ITEM, 2, 1)}, 10 + 5 + 20 + 1},
    };
    for (const auto& [received, rate] : cases)
        CHECK(EventCardUtil::GetTotalSpecialRate(7, 1, received) == rate);
    // Cards and badges live in the shared store and would otherwise reach later tests.
    ServerData::Reset();
}
