/*
 * Tells whether the card list's choices narrow it, and keeps a separate choice of ids for each
 * event.
 */
#include "api/localsave/LocalSaveCardList.h"

#include "api/localsave/CardFilter.h"
#include "api/localsave/Entries.h"

bool LocalSaveCardList::IsWhereOn(int eventId) const
{
    // Ids chosen for the event are enough alone; skill types and series go in as a count, since
    // one choice there already narrows.
    return !GetEventSelectedIdList(eventId).empty() ||
           CardFilter::Narrows(selectedRarityList, selectedAttributeList, selectedMemberList,
                               selectedSkillTypeList.size() + selectedSeriesList.size());
}

void LocalSaveCardList::SetEventSelectedIdList(int eventId, std::vector<int> idList)
{
    if (eventId != 0)
        Entries::FindOrAdd(selectedEventDataList, &EventData::eventId, eventId).selectedIds = std::move(idList);
}

std::vector<int> LocalSaveCardList::GetEventSelectedIdList(int eventId) const
{
    const EventData* data = Entries::Find(selectedEventDataList, &EventData::eventId, eventId);
    // Gives a copy, empty for event 0 and for an event without an entry.
    return data && eventId != 0 ? data->selectedIds : std::vector<int>();
}
