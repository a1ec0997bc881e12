#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// How a card's values rise: the percent of the way from least to most that each fifth of its levels brings.
struct DTOCardGrowth : BaseDto
{
    int range1 = 0;
    int range2 = 0;
    int range3 = 0;
    int range4 = 0;
    int range5 = 0;
    FIELDS(BaseDto, range1, range2, range3, range4, range5)
};

class CardGrowthMasterAccessor : public BaseMasterDataAccessor<DTOCardGrowth, "/card/growth">
{
};
