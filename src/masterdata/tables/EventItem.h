#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

struct DTOEventItem : BaseDto
{
    std::string type;
    int memberId = 0; // whose cards a bonus badge helps
    std::string name;
    int effect = 0;
    std::string itemEffect;
    int upperLimit = 0;
    FIELDS(BaseDto, type, memberId, name, effect, itemEffect, upperLimit)
};

class EventItemMasterAccessor : public KeyedMasterDataAccessor<DTOEventItem, "/event/item/{0}">
{
public:
    /// Throws a std::runtime_error when the event has no such item.
    const DTOEventItem& FindFirstByType(int eventId, std::string_view type);
    std::vector<const DTOEventItem*> FindAllByType(int eventId, std::string_view type);
};
