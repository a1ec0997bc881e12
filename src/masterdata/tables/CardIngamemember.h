#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// How a card shows itself in battle.
struct DTOCardIngamemember : BaseDto
{
    std::string cutinVoice; // names separated by "|"
    std::string skillMovie; // names separated by "|"
    FIELDS(BaseDto, cutinVoice, skillMovie)
};

class CardIngamememberMasterAccessor : public BaseMasterDataAccessor<DTOCardIngamemember, "/card/ingamemember">
{
};
