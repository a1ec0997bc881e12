/*
 * Keeps the details of common challenges in their own table, with just the shared detail fields.
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"
#include "masterdata/tables/BaseChallenge.h"

struct DTOChallengeCommonDetail : BaseDTOChallengeDetail
{
};

class ChallengeCommonDetailMasterAccessor
    : public BaseMasterDataAccessor<DTOChallengeCommonDetail, "/challenge/common/detail">
{
};
