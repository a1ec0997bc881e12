#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// The steps of a lane's story gauge, by rising experience.
struct DTOEventSmrQuestStorygauge : BaseDto
{
    int laneId = 0;
    int totalStoryGaugeExperience = 0;
    int releaseStoryId = 0;
    std::string messageIds; // "/event/smr/{0}/quest/message" ids separated by "|", one for each member of the lane
    FIELDS(BaseDto, laneId, totalStoryGaugeExperience, releaseStoryId, messageIds)
};

/// A lane without steps throws a std::runtime_error.
class EventSmrQuestStorygaugeMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventSmrQuestStorygauge, "/event/smr/{0}/quest/storygauge">
{
public:
    std::vector<const DTOEventSmrQuestStorygauge*> GetByLaneId(int eventId, int laneId);

    /// The step that so much experience has reached, and the one after it. At the end, and below the first step, both
    /// are the last one.
    const DTOEventSmrQuestStorygauge* FindPrevTarget(int eventId, int laneId, int exp);
    const DTOEventSmrQuestStorygauge* FindNextTarget(int eventId, int laneId, int exp);
    const DTOEventSmrQuestStorygauge* FindByExp(int eventId, int laneId, int exp, bool isPrev);
};
