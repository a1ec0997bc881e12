/*
 * Holds the periods of the limited challenge and picks the one running now.
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

struct DTOChallengeLimitedTerm : BaseDto
{
    std::string description;
    // Kept as text; GetCurrentTerm hands it to DateUtil together with endAt.
    std::string startAt;
    std::string endAt;
    FIELDS(BaseDto, description, startAt, endAt)
};

class ChallengeLimitedTermMasterAccessor
    : public BaseMasterDataAccessor<DTOChallengeLimitedTerm, "/challenge/limited/term">
{
public:
    /// Null between the terms.
    const DTOChallengeLimitedTerm* GetCurrentTerm();
};
