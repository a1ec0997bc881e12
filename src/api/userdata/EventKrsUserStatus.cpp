/*
 * Compares the stored status with the end value; every other status counts as running.
 */
#include "api/userdata/EventKrsUserStatus.h"

#include "core/util/YarboEnum.h"

bool EventKrsUserStatus::IsEnd() const
{
    return GetData().statusId == static_cast<int>(EventUserStatus::STATUS_ID_END);
}
