#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// Terms to agree to before the event opens.
struct DTOEventKrsNotation : BaseDto
{
    std::string title;
    std::string text;
    FIELDS(BaseDto, title, text)
};

class EventKrsNotationMasterAccessor : public KeyedMasterDataAccessor<DTOEventKrsNotation, "/event/krs/{0}/notation">
{
};
