#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// A box.
struct DTOEventSmrGachaSetting : BaseDto
{
    std::string name;
    int isLoop = 0; // 1: a reset needs an empty box, 0: only the reset items drawn
    FIELDS(BaseDto, name, isLoop)
};

class EventSmrGachaSettingMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventSmrGachaSetting, "/event/smr/{0}/gacha/setting">
{
};
