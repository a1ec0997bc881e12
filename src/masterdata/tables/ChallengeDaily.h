/*
 * Describes daily challenges, which carry their own start and end beside the shared challenge
 * fields.
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"
#include "masterdata/tables/BaseChallenge.h"

struct DTOChallengeDaily : BaseDTOChallenge
{
    std::string startAt;
    std::string endAt;
    FIELDS(BaseDTOChallenge, startAt, endAt)
};

class ChallengeDailyMasterAccessor : public BaseMasterDataAccessor<DTOChallengeDaily, "/challenge/daily">
{
};
