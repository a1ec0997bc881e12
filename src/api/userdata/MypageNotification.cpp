/*
 * Files each notification under its miscMypageNotificationId, whatever its type.
 */
#include "api/userdata/MypageNotification.h"

void MypageNotification::CreateMapData(const Rows<MypageNotificationModel>& list)
{
    for (const auto& notification : list)
        AddDataMap(notification->miscMypageNotificationId, notification);
}
