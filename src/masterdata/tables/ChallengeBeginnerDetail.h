/*
 * Keeps the details of beginner challenges in their own table, with just the shared detail fields.
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"
#include "masterdata/tables/BaseChallenge.h"

struct DTOChallengeBeginnerDetail : BaseDTOChallengeDetail
{
};

class ChallengeBeginnerDetailMasterAccessor
    : public BaseMasterDataAccessor<DTOChallengeBeginnerDetail, "/challenge/beginner/detail">
{
};
