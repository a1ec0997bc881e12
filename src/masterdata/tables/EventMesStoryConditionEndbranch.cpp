/*
 * Finds the largest heartMax among an event's ending branches.
 */
#include "masterdata/tables/EventMesStoryConditionEndbranch.h"

int EventMesStoryConditionEndbranchMasterAccessor::FindMaxHeartPoint(int eventId)
{
    const auto& branches = All(eventId);
    // Without rows max_element would return the end iterator, which must not be dereferenced.
    if (branches.empty())
        throw MissingRow(KeyedTableName(FilePath, std::array{eventId}), 1);
    return std::ranges::max_element(branches, {}, &DTOEventMesStoryConditionEndbranch::heartMax)->heartMax;
}
