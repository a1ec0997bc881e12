/*
 * Describes challenge contents in one table, adding the number isCountup to the shared content
 * fields.
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"
#include "masterdata/tables/BaseChallenge.h"

struct DTOChallengeContent : BaseDTOChallengeContent
{
    int isCountup = 0;
    FIELDS(BaseDTOChallengeContent, isCountup)
};

class ChallengeContentMasterAccessor : public BaseMasterDataAccessor<DTOChallengeContent, "/challenge/content">
{
};
