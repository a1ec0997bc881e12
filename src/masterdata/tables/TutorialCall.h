#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// Its id is the member's.
struct DTOTutorialCall : BaseDto
{
    int voice = 0;
    int image = 0;
    std::string text; // what he says, as the story that follows has it
    FIELDS(BaseDto, voice, image, text)
};

class TutorialCallMasterAccessor : public BaseMasterDataAccessor<DTOTutorialCall, "/tutorial/call">
{
};
