/*
 * Gives the completion rows of beginner challenges the shared completion fields unchanged, under
 * their own path.
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"
#include "masterdata/tables/BaseChallenge.h"

struct DTOChallengeBeginnerComplete : BaseDTOChallengeComplete
{
};

class ChallengeBeginnerCompleteMasterAccessor
    : public BaseMasterDataAccessor<DTOChallengeBeginnerComplete, "/challenge/beginner/complete">
{
};
