/*
 * Files each present under its own userPresentId, not under its reward.
 */
#include "api/userdata/UserPresent.h"

void UserPresent::CreateMapData(const Rows<UserPresentModel>& list)
{
    for (const auto& present : list)
        AddDataMap(present->userPresentId, present);
}
