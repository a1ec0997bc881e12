#pragma once

#include "api/userdata/BaseLocalData.h"

/// Something that my page shows when it opens: a popup, a movie or a story.
struct MypageNotificationModel : Record
{
    std::string miscMypageNotificationId;
    int sort = 0;
    std::string title;
    std::string notificationType;
    std::string filePath;
    std::string actionType;
    int actionId = 0;
    std::string startAt;
    std::string endAt;
    int typeRelationId = 0;
    FIELDS(Record, miscMypageNotificationId, sort, title, notificationType, filePath, actionType, actionId, startAt,
           endAt, typeRelationId)
};

class MypageNotification : public BaseLocalData<MypageNotificationModel>
{
protected:
    void CreateMapData(const Rows<MypageNotificationModel>& list) override;
};
