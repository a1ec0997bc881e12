#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseEvent.h"

/// A chapter or an ending. A lane's chapters stand before its endings.
struct DTOEventMesStoryEpisode : BaseDTOEventStory
{
    int laneId = 0;
    int endCategoryId = 0;       // 0: a chapter
    int conditionLoveRankId = 0; // also the chapter's number
    FIELDS(BaseDTOEventStory, laneId, endCategoryId, conditionLoveRankId)
};

class EventMesStoryEpisodeMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventMesStoryEpisode, "/event/mes/{0}/story/episode">
{
public:
    std::vector<const DTOEventMesStoryEpisode*> GetByLaneId(int eventId, int laneId);
};
