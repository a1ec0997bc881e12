#pragma once

#include "api/userdata/UserDeck.h"

namespace server
{

class Call;

struct Decks : Record
{
    static constexpr const char* Name = "decks";
    std::vector<UserDeckModel> user_deck; // all are there from the start
    FIELDS(Record, user_deck)
};

/// Refuses a number that is none of the player's decks.
UserDeckModel& OwnDeck(Call& call, int deckNo);

} // namespace server
