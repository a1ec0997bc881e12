/*
 * Finds a push by its type cell, which may hold the enumerator's name or number: for value 3, "3"
 * fits too.
 */
#include "masterdata/tables/NotificationPush.h"

#include "core/util/YarboEnum.h"
#include "masterdata/Cells.h"
#include "masterdata/Rows.h"

const DTONotificationPush* NotificationPushMasterAccessor::GetByType(NotificationType type)
{
    return FirstWhere(All(), [type](const DTONotificationPush& push)
                      { return push.type == NameOf(type) || Cells::TryInt(push.type) == static_cast<int>(type); });
}
