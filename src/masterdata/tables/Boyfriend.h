#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// The titles that the ranking event awards.
struct DTOBoyfriend : BaseDto
{
    std::string type; // "Boyfriend", "LuckyBoyfriend" or "DestinyBoyfriend"
    std::string name;
    std::string imageId;
    std::string animation;
    FIELDS(BaseDto, type, name, imageId, animation)
};

class BoyfriendMasterAccessor : public BaseMasterDataAccessor<DTOBoyfriend, "/boyfriend">
{
public:
    /// Null when there is no such title.
    const DTOBoyfriend* GetByType(std::string_view boyfriendType);
};
