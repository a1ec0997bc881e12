/*
 * Reads the key talks and hints of a member's route out of its row. The hint cell is cut twice, at
 * "|" into one group for each key talk and then at "-" into two numbers, and a group belongs to
 * the key talk at the same position.
 */
#include "masterdata/tables/LoveRoute.h"

#include "masterdata/Cells.h"
#include "masterdata/Rows.h"

std::vector<int> LoveRouteMasterAccessor::GetKeyTalkIds(int memberId, int routeId)
{
    const DTOLoveRoute* route = Find(memberId, routeId);
    return {route->keytalkId1, route->keytalkId2, route->keytalkId3};
}

std::vector<HintData> LoveRouteMasterAccessor::GetHintData(int memberId, int routeId)
{
    const std::vector<int> keyTalks = GetKeyTalkIds(memberId, routeId);
    // The loop below indexes both lists together, hence one group is asked for per key talk:
    // "1-2|3-4|5-6" gives {1, 2}, {3, 4} and {5, 6}.
    const auto groups = Cells::Split(Find(memberId, routeId)->keytalkHints, '|', keyTalks.size());
    std::vector<HintData> hints;
    for (std::size_t i = 0; i < keyTalks.size(); i++)
        hints.push_back({keyTalks[i], GetHints(groups[i])});
    return hints;
}

std::vector<int> LoveRouteMasterAccessor::GetHints(int memberId, int routeId, int keyTalkId)
{
    const std::vector<int> keyTalks = GetKeyTalkIds(memberId, routeId);
    // For key talks 11, 12 and 13, id 12 gives place 1 and so the group "3-4"; an unknown id gives
    // 3, the size.
    const auto place = static_cast<std::size_t>(std::ranges::find(keyTalks, keyTalkId) - keyTalks.begin());
    if (place == keyTalks.size())
        return {};
    return GetHints(Cells::Split(Find(memberId, routeId)->keytalkHints, '|', place + 1)[place]);
}

std::vector<int> LoveRouteMasterAccessor::GetAllHints(int memberId, int routeId)
{
    // Keeps the order of the key talks and any repeats: "1-2|2-3|5-6" gives 1, 2, 2, 3, 5, 6.
    std::vector<int> all;
    for (const HintData& data : GetHintData(memberId, routeId))
        all.insert(all.end(), data.hints.begin(), data.hints.end());
    return all;
}

std::vector<int> LoveRouteMasterAccessor::GetHints(std::string_view hintStr)
{
    const auto hints = Cells::Split(hintStr, '-', 2);
    return {Cells::Int(hints[0]), Cells::Int(hints[1])};
}

const DTOLoveRoute* LoveRouteMasterAccessor::FindByReleaseStoryId(int memberId, int releaseStoryId)
{
    return FirstWith(All(memberId), &DTOLoveRoute::releaseStoryId, releaseStoryId);
}
