#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// A story route with one, two or three members.
struct DTOEventMesLane : BaseDto
{
    std::string memberIds; // separated by "|"
    std::string image;
    std::string memberIcon; // for more than one member
    FIELDS(BaseDto, memberIds, image, memberIcon)
};

class EventMesLaneMasterAccessor : public KeyedMasterDataAccessor<DTOEventMesLane, "/event/mes/{0}/lane">
{
};
