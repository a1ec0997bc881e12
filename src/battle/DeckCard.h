#pragma once

#include "api/userdata/Row.h"
#include "api/userdata/StatusGrowth.h"

struct SupportersModel;
struct UserAccessoryModel;
struct UserCardModel;

/// A card as it goes into battle. A lent card and its accessories look like the player's own here.
struct DeckCard
{
    int slot = 0; // in the deck, from 0
    Row<UserCardModel> userCard;
    Rows<UserAccessoryModel> userAccessories;
    Row<SupportersModel> supporter; // null: the player's own

    /// The filled slots in their order. A borrowed card takes the last slot, whatever the deck has there. Throws a
    /// std::runtime_error for a card that the player does not own.
    static std::vector<DeckCard> AllOf(int deckNo);

    /// With its accessories.
    StatusGrowth::Status Status() const;
};
