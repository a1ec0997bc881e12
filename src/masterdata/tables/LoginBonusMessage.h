/*
 * Pairs a member with a picture, a text and a voice number, in tables picked by a key.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

struct DTOLoginBonusMessage : BaseDto
{
    int memberId = 0;
    std::string img;
    std::string message;
    int voice = 0;
    FIELDS(BaseDto, memberId, img, message, voice)
};

class LoginBonusMessageMasterAccessor : public KeyedMasterDataAccessor<DTOLoginBonusMessage, "/login/bonus/message/{0}">
{
};
