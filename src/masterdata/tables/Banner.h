#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

struct DTOBanner : BaseDto
{
    int type = 0; // what a tap opens: a BannerType
    std::string banner;
    int sort = 0;      // higher first
    std::string value; // the gacha, event, news or shop to open
    std::string startAt;
    std::string endAt;
    std::string description;
    FIELDS(BaseDto, type, banner, sort, value, startAt, endAt, description)
};

class BannerMasterAccessor : public BaseMasterDataAccessor<DTOBanner, "/banner">
{
};
