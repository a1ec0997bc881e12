/*
 * Picks one lane's episodes out of an event's table; the pointers lead to the table's own rows.
 */
#include "masterdata/tables/EventMesStoryEpisode.h"

#include "masterdata/Rows.h"

std::vector<const DTOEventMesStoryEpisode*> EventMesStoryEpisodeMasterAccessor::GetByLaneId(int eventId, int laneId)
{
    return AllWith(All(eventId), &DTOEventMesStoryEpisode::laneId, laneId);
}
