/*
 * Looks up the steps of a lane's story gauge, and the step reached or the next one for an amount
 * of experience. Both target lookups go through FindByExp, which takes its steps from GetByLaneId.
 */
#include "masterdata/tables/EventSmrQuestStorygauge.h"

#include "masterdata/Rows.h"

std::vector<const DTOEventSmrQuestStorygauge*> EventSmrQuestStorygaugeMasterAccessor::GetByLaneId(int eventId,
                                                                                                  int laneId)
{
    auto steps = AllWith(All(eventId), &DTOEventSmrQuestStorygauge::laneId, laneId);
    if (steps.empty())
        throw MissingRow(KeyedTableName(FilePath, std::array{eventId}), fmt::format("for lane {}", laneId));
    return steps;
}

const DTOEventSmrQuestStorygauge* EventSmrQuestStorygaugeMasterAccessor::FindByExp(int eventId, int laneId, int exp,
                                                                                   bool isPrev)
{
    const auto steps = GetByLaneId(eventId, laneId);
    // Neighbouring steps form a half-open range. With steps at 0, 100 and 300, an exp of 100 falls
    // in the second range: isPrev gives the step at 100, otherwise the one at 300.
    for (std::size_t i = 0; i + 1 < steps.size(); i++)
        if (steps[i]->totalStoryGaugeExperience <= exp && exp < steps[i + 1]->totalStoryGaugeExperience)
            return isPrev ? steps[i] : steps[i + 1];
    // GetByLaneId throws rather than return an empty list, so back() is valid here.
    return steps.back();
}

const DTOEventSmrQuestStorygauge* EventSmrQuestStorygaugeMasterAccessor::FindPrevTarget(int eventId, int laneId,
                                                                                        int exp)
{
    return FindByExp(eventId, laneId, exp, true);
}

const DTOEventSmrQuestStorygauge* EventSmrQuestStorygaugeMasterAccessor::FindNextTarget(int eventId, int laneId,
                                                                                        int exp)
{
    return FindByExp(eventId, laneId, exp, false);
}
