/*
 * Gives beginner challenges the shared challenge fields unchanged, in a table of their own.
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"
#include "masterdata/tables/BaseChallenge.h"

struct DTOChallengeBeginner : BaseDTOChallenge
{
};

class ChallengeBeginnerMasterAccessor : public BaseMasterDataAccessor<DTOChallengeBeginner, "/challenge/beginner">
{
};
