/*
 * Reads what members say in an event's quest, with costume and voice. Story gauge steps refer to
 * these rows by id.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

struct DTOEventSmrQuestMessage : BaseDto
{
    int memberId = 0;
    std::string memberMessage;
    std::string costume;
    int memberVoice = 0;
    FIELDS(BaseDto, memberId, memberMessage, costume, memberVoice)
};

class EventSmrQuestMessageMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventSmrQuestMessage, "/event/smr/{0}/quest/message">
{
};
