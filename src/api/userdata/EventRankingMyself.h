/*
 * Holds the player's latest own ranking and passes each new one on to the subscribers of
 * updateSubject.
 */
#pragma once

#include "api/userdata/Row.h"
#include "api/userdata/Store.h"
#include "engine/base/Event.h"

/// The player's own place.
struct EventRankingMyselfModel : Record
{
    int ranking = 0; // in the ranking that was asked for
    int point = 0;
    int firstHalfTotalRanking = 0;
    std::int64_t firstHalfTotalPoint = 0;
    int totalMemberRanking = 0;
    std::int64_t totalMemberPoint = 0;
    FIELDS(Record, ranking, point, firstHalfTotalRanking, firstHalfTotalPoint, totalMemberRanking, totalMemberPoint)
};

class EventRankingMyself
{
public:
    Event<const EventRankingMyselfModel&> updateSubject;

    void Update(const EventRankingMyselfModel& model)
    {
        // Stored before it is published, so a subscriber that calls GetEventRankingMyself already
        // reads the new values.
        _data = model;
        updateSubject.Publish(model);
    }
    // All zeros before the first Update; a reference that is kept shows the values of later
    // updates.
    const EventRankingMyselfModel& GetEventRankingMyself() const { return _data; }

private:
    EventRankingMyselfModel _data;
};
