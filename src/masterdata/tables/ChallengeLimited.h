/*
 * Describes limited challenges, which refer to a term by id instead of carrying a start and end
 * themselves.
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"
#include "masterdata/tables/BaseChallenge.h"

struct DTOChallengeLimited : BaseDTOChallenge
{
    int limitedTermId = 0; // a row of "/challenge/limited/term"
    FIELDS(BaseDTOChallenge, limitedTermId)
};

class ChallengeLimitedMasterAccessor : public BaseMasterDataAccessor<DTOChallengeLimited, "/challenge/limited">
{
};
