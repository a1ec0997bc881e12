/*
 * Binds the shared challenge detail row to the limited challenge table, adding no fields or
 * lookups.
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"
#include "masterdata/tables/BaseChallenge.h"

struct DTOChallengeLimitedDetail : BaseDTOChallengeDetail
{
};

class ChallengeLimitedDetailMasterAccessor
    : public BaseMasterDataAccessor<DTOChallengeLimitedDetail, "/challenge/limited/detail">
{
};
