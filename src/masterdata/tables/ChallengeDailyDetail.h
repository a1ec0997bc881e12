/*
 * Keeps the details of daily challenges in their own table, with just the shared detail fields.
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"
#include "masterdata/tables/BaseChallenge.h"

struct DTOChallengeDailyDetail : BaseDTOChallengeDetail
{
};

class ChallengeDailyDetailMasterAccessor
    : public BaseMasterDataAccessor<DTOChallengeDailyDetail, "/challenge/daily/detail">
{
};
