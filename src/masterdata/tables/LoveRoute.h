#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// A step on the way to a member's heart.
struct DTOLoveRoute : BaseDto
{
    int type = 0;        // 2: a turning point with key talks and a choice
    int nextRouteId = 0; // 0: the last one
    int releaseStoryId = 0;
    std::string consumeItem;       // a reward text: the price
    std::string conditionBattleId; // battles to clear before, separated by "|"
    int releaseBattleId = 0;       // 0: none
    int keytalkId1 = 0;
    int keytalkId2 = 0;
    int keytalkId3 = 0;
    std::string keytalkHints; // "1-2|3-4|5-6": two hints for each key talk
    int betweenStoryId = 0;   // between the key talks and the choice
    std::string goalMessage;
    std::string turningpointMessage;
    std::string turningpoint;   // "2-6|1|": the hints that lead to each branch battle; the first that fits counts
    std::string branchBattleId; // separated by "|"; the first is the success
    std::string branchStoryId;  // what follows each of these battles
    std::string startAt;
    std::string nextStoryReleaseScheduleText; // "completed" on the last route: there will be no more
    FIELDS(BaseDto, type, nextRouteId, releaseStoryId, consumeItem, conditionBattleId, releaseBattleId, keytalkId1,
           keytalkId2, keytalkId3, keytalkHints, betweenStoryId, goalMessage, turningpointMessage, turningpoint,
           branchBattleId, branchStoryId, startAt, nextStoryReleaseScheduleText)
};

struct HintData
{
    int keyTalkId = 0;
    std::vector<int> hints;
};

/// Everything here throws a std::runtime_error for a route that the member does not have, and for hints that cannot be
/// read.
class LoveRouteMasterAccessor : public KeyedMasterDataAccessor<DTOLoveRoute, "/love/route/{0}">
{
public:
    /// Always three.
    std::vector<int> GetKeyTalkIds(int memberId, int routeId);
    std::vector<HintData> GetHintData(int memberId, int routeId);

    /// Of one key talk; none when it is not one of the route's.
    std::vector<int> GetHints(int memberId, int routeId, int keyTalkId);
    std::vector<int> GetAllHints(int memberId, int routeId);

    /// The first two numbers of "1-2".
    static std::vector<int> GetHints(std::string_view hintStr);

    /// Null when no route releases the story.
    const DTOLoveRoute* FindByReleaseStoryId(int memberId, int releaseStoryId);
};
