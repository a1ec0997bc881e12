#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// A reward for the relationship level of one day.
struct DTOEventKrsRewardRelationship : BaseDto
{
    int scheduleId = 0; // the day
    int relationshipId = 0;
    std::string rewards;
    FIELDS(BaseDto, scheduleId, relationshipId, rewards)
};

class EventKrsRewardRelationshipMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventKrsRewardRelationship, "/event/krs/{0}/reward/relationship/{1}">
{
};
