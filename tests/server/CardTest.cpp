/*
 * Checks the sale of stored card copies and the choice of a card's picture, each with refused
 * posts first and an accepted one after, to show that the refusal left the player as before.
 */
#include "api/endpoints/CardRequests.h"
#include "tests/support/Running.h"
#include "world/server/shared/Holdings.h"

TEST_CASE_FIXTURE(Running, "a sale of more copies than are stored takes nothing, however they are listed")
{
    Become("veteran");
    const std::string before = Everything();
    const UserCardSellData two{.cardId = 10121, .quantity = 2};
    // The second list names the same card twice, so the quantities must be added up before they
    // are compared with the store. The last begins with a valid entry, so nothing may be taken
    // until the whole list is checked.
    const std::vector<UserCardSellData> refused[] = {
        {}, {two, two}, {{.cardId = 10231, .quantity = 1}}, {two, {.cardId = 10111, .quantity = -1}}};
    for (const auto& cards : refused)
        CHECK(Try<UserCardSellRequest>({.consumeCards = cards}) != server::Code(0));
    CHECK(Everything() == before);

    Ask<UserCardSellRequest>({.consumeCards = {two}});
    CHECK(Holds("8-8001") == 510);
}

TEST_CASE_FIXTURE(Running, "a card shows only a picture that it has unlocked")
{
    Become("veteran");
    UserCardModel card;
    // Fetches the card again each time, because the variable holds a copy that later changes do
    // not reach.
    const auto look = [&] { Act([&](server::Call& call) { card = server::OwnCard(call, 10131); }); };
    look();
    const UserCardImagePostData post{.userCardId = card.userCardId, .imageId = 101312};
    CHECK(Try<UserCardImageRequest>(post) != server::Code(0));
    // The raised card keeps its userCardId, so the same post now succeeds.
    Prepare("card 10131 50 2 3");
    Ask<UserCardImageRequest>(post);
    look();
    CHECK(card.imageId == 101312);
}
