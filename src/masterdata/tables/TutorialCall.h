#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// Its id is the member's.
struct DTOTutorialCall : BaseDto
{
    int voice = 0;
    int image = 0;
    FIELDS(BaseDto, voice, image)
};

class TutorialCallMasterAccessor : public BaseMasterDataAccessor<DTOTutorialCall, "/tutorial/call">
{
};
