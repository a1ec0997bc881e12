/*
 * Files each ranking line under its user's id.
 */
#include "api/userdata/EventRankingUser.h"

void EventRankingUser::CreateMapData(const Rows<EventRankingUserModel>& list)
{
    for (const auto& user : list)
        AddDataMap(user->userId, user);
}
