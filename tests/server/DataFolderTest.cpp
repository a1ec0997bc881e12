#include "tests/support/Running.h"

TEST_CASE_FIXTURE(Running, "a second server on the same data is refused, and the first goes on")
{
    LogIn();
    server::Server::Options second = options;
    second.port = 0;
    CHECK_THROWS_WITH(server::Server{second}, doctest::Contains("Another server already uses"));
    CHECK(Info().changes->user.id == client.playerId);
}
