#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// A picture of the title page.
struct DTOTop : BaseDto
{
    int type = 0; // 0: of a member, 1: special
    int memberId = 0;
    int bg = 0;
    int voice = 0;
    std::string startAt;
    std::string endAt;
    FIELDS(BaseDto, type, memberId, bg, voice, startAt, endAt)
};

class TopMasterAccessor : public BaseMasterDataAccessor<DTOTop, "/top">
{
};
