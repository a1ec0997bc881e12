/*
 * Describes the series that a card names by its seriesId, with the name used in card titles, the
 * sort order and two evolution items.
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

struct DTOCardSeries : BaseDto
{
    std::string name;
    int sort = 0;
    int display = 0;         // 0: not among the filters
    int srEvolveItemId = 0;  // 0: none
    int ssrEvolveItemId = 0; // 0: none
    std::string releaseAt;
    FIELDS(BaseDto, name, sort, display, srEvolveItemId, ssrEvolveItemId, releaseAt)
};

class CardSeriesMasterAccessor : public BaseMasterDataAccessor<DTOCardSeries, "/card/series">
{
};
