#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

enum class NotificationType : int;

struct DTONotificationPush : BaseDto
{
    std::string type; // a NotificationType by name or number
    std::string timestamp;
    FIELDS(BaseDto, type, timestamp)
};

class NotificationPushMasterAccessor : public BaseMasterDataAccessor<DTONotificationPush, "/notification/push">
{
public:
    /// Null when there is none of the kind.
    const DTONotificationPush* GetByType(NotificationType type);
};
