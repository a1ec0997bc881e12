#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

struct DTOCampaign : BaseDto
{
    int descsort = 0; // ascending in lists, descending on my page
    std::string type; // "hono", "loty" or "hsup"
    std::string name;
    std::string startAt;
    std::string endAt;       // the end of play
    std::string completedAt; // the end of what follows
    std::string bgm;
    FIELDS(BaseDto, descsort, type, name, startAt, endAt, completedAt, bgm)
};

class CampaignMasterAccessor : public BaseMasterDataAccessor<DTOCampaign, "/campaign">
{
};
