/*
 * Lists attack, guard and HP gains by member and card rarity, in one table for each krs event.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// What the cards of the courted member gain.
struct DTOEventKrsSpecialCardparameter : BaseDto
{
    // The courted member whose cards gain, not a card id.
    int memberId = 0;
    int rarity = 0;
    int attackUp = 0;
    int guardUp = 0;
    int hpUp = 0;
    FIELDS(BaseDto, memberId, rarity, attackUp, guardUp, hpUp)
};

class EventKrsSpecialCardparameterMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventKrsSpecialCardparameter, "/event/krs/{0}/special/cardparameter">
{
};
