/*
 * Ties a title and a text to a push id and a member, read from the table "/notification/message".
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// What a member says in a notification.
struct DTONotificationMessage : BaseDto
{
    int pushId = 0;
    int memberId = 0;
    std::string title;
    std::string message;
    FIELDS(BaseDto, pushId, memberId, title, message)
};

class NotificationMessageMasterAccessor : public BaseMasterDataAccessor<DTONotificationMessage, "/notification/message">
{
};
