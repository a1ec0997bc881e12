/*
 * Describes boyfriend emblems, each with a name, a picture and a period, in a separate table for
 * each key in the path.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// The emblem of a member's boyfriend.
struct DTOBoyfriendMember : BaseDto
{
    std::string name;
    std::string startAt;
    std::string endAt;
    std::string imageId;
    FIELDS(BaseDto, name, startAt, endAt, imageId)
};

class BoyfriendMemberMasterAccessor : public KeyedMasterDataAccessor<DTOBoyfriendMember, "/boyfriend/member/{0}">
{
};
