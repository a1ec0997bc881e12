/*
 * Binds the shared challenge completion row to the limited challenge table, adding no fields or
 * lookups.
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"
#include "masterdata/tables/BaseChallenge.h"

struct DTOChallengeLimitedComplete : BaseDTOChallengeComplete
{
};

class ChallengeLimitedCompleteMasterAccessor
    : public BaseMasterDataAccessor<DTOChallengeLimitedComplete, "/challenge/limited/complete">
{
};
