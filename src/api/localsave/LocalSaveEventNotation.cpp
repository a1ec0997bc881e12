/*
 * Keeps one entry for each pair of event and notice: the lookup that reports a missing agreement
 * also guards the append, so agreeing twice adds nothing.
 */
#include "api/localsave/LocalSaveEventNotation.h"

void LocalSaveEventNotation::SaveNotation(int eventId, int id)
{
    if (HasNewAgreement(eventId, id))
    {
        Notation& added = notations.emplace_back();
        added.eventId = eventId;
        added.notationId = id;
    }
    Save();
}

bool LocalSaveEventNotation::HasNewAgreement(int eventId, int id) const
{
    return std::ranges::none_of(notations, [=](const Notation& notation)
                                { return notation.eventId == eventId && notation.notationId == id; });
}
