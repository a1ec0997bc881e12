#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// What a member says on the love page.
struct DTOLoveMessage : BaseDto
{
    int storyId = 0;
    std::string memberMessage;
    std::string expression;
    int memberVoice = 0;
    FIELDS(BaseDto, storyId, memberMessage, expression, memberVoice)
};

class LoveMessageMasterAccessor : public KeyedMasterDataAccessor<DTOLoveMessage, "/love/message/{0}">
{
};
