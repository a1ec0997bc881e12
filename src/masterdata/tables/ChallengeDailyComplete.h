/*
 * Gives the completion rows of daily challenges the shared completion fields, under their own
 * path.
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"
#include "masterdata/tables/BaseChallenge.h"

struct DTOChallengeDailyComplete : BaseDTOChallengeComplete
{
};

class ChallengeDailyCompleteMasterAccessor
    : public BaseMasterDataAccessor<DTOChallengeDailyComplete, "/challenge/daily/complete">
{
};
