#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// What a choice in a duo-chance story is worth.
struct DTOEventKrsCommunicationChoiceeffect : BaseDto
{
    std::string name;
    int value = 0;
    FIELDS(BaseDto, name, value)
};

class EventKrsCommunicationChoiceeffectMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventKrsCommunicationChoiceeffect, "/event/krs/{0}/communication/choiceeffect">
{
};
