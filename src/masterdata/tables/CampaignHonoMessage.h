#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// What a member says and does on the exchange page.
struct DTOCampaignHonoMessage : BaseDto
{
    int memberId = 0;
    int status = 0; // 0: idle, 1 to 3: after an exchange, in this order
    std::string img;
    std::string memberMessage;
    int voice = 0;
    FIELDS(BaseDto, memberId, status, img, memberMessage, voice)
};

class CampaignHonoMessageMasterAccessor
    : public KeyedMasterDataAccessor<DTOCampaignHonoMessage, "/campaign/hono/{0}/message">
{
};
