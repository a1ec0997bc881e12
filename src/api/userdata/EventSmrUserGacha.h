#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/Row.h"
#include "api/userdata/Store.h"

struct EventSmrUserGachaModel : BaseEventModel
{
    std::string userId;
    int currentSettingId = 0; // the box that is open
    FIELDS(BaseEventModel, userId, currentSettingId)
};

/// The event's box gacha.
class EventSmrUserGacha
{
public:
    struct GachaDetail
    {
        int eventId = 0;
        int settingId = 0;
        int drawCountId = 0; // as the player chose it on this device
        std::string name;
        std::string shortDescription;
        std::string longDescription;
        int ticketId = 0;
    };

    /// Works out the detail as well: also call it after the player has chosen another draw count.
    void Update(EventSmrUserGachaModel model);

    const EventSmrUserGachaModel& GetData() const { return _gachaModel; }
    const GachaDetail& GetGachaDetail() const { return _gachaDetail; }

    static GachaDetail GetGachaDetail(int eventId, int settingId);

private:
    EventSmrUserGachaModel _gachaModel;
    GachaDetail _gachaDetail;
};
