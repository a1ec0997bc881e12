/*
 * Keeps the player's box gacha state next to a detail made from master data and the draw count
 * saved on the device. The detail is a snapshot: a changed draw count shows only after another
 * Update.
 */
#include "api/userdata/EventSmrUserGacha.h"

#include "api/localsave/LocalSaveEventSmr.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventSmrGacha.h"

void EventSmrUserGacha::Update(EventSmrUserGachaModel model)
{
    // Reads the ids before the model is moved away.
    _gachaDetail = GetGachaDetail(model.eventId, model.currentSettingId);
    _gachaModel = std::move(model);
}

EventSmrUserGacha::GachaDetail EventSmrUserGacha::GetGachaDetail(int eventId, int settingId)
{
    auto& gachas = Master<EventSmrGachaMasterAccessor>();
    // An event without a gacha row gives a detail of zeros and empty texts, so even its eventId is
    // 0.
    const DTOEventSmrGacha* gacha = gachas.IsExists(eventId) ? gachas.Find(eventId).Find(1) : nullptr;
    if (!gacha)
        return {};
    return {
        .eventId = eventId,
        .settingId = settingId,
        .drawCountId = LocalSaveEventSmr::Instance().boxGachaSettingData.drawCountId,
        .name = gacha->name,
        .shortDescription = gacha->shortDescription,
        .longDescription = gacha->longDescription,
        .ticketId = gacha->ticketId,
    };
}
