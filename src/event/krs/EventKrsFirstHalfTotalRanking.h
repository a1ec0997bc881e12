#pragma once

#include "engine/base/Node.h"
#include "engine/base/Task.h"

namespace engine
{
class Image;
}

/// The band of the player's rank in the first half: ui/event/krs/first_half_ranking.
class EventKrsFirstHalfTotalRanking : public Component
{
public:
    Task<> SetData(int eventId, int memberId);
    Task<> OnClickHelp();

    FIELDS(Component, _iconFirstHalfTotalRanking, _nonFirstHalfTotalRanking, _onlyShowFirstHalfperiod)

private:
    Ptr<Image> _iconFirstHalfTotalRanking;
    Ptr<Node> _nonFirstHalfTotalRanking;
    bool _onlyShowFirstHalfperiod = false;
    int _eventId = 0;
};
