#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// What each evolution step of a rarity costs.
struct DTOCardEvolve : BaseDto
{
    int rarity = 0;
    int evolve = 0;  // the step that this leads to
    int cardNum = 0; // copies of the card
    int evolveItemNum = 0;
    FIELDS(BaseDto, rarity, evolve, cardNum, evolveItemNum)
};

class CardEvolveMasterAccessor : public BaseMasterDataAccessor<DTOCardEvolve, "/card/evolve">
{
public:
    /// Throws a std::runtime_error when there is no such step.
    const DTOCardEvolve& RequireStep(int rarity, int evolve);
};
