#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// A time of day. Rows 1 and 2, 3 and 4 and so on bound each other's windows.
struct DTOMypageTime : BaseDto
{
    std::string at; // "HH:mm:ss"
    std::string studentBg;
    std::string adultBg;
    FIELDS(BaseDto, at, studentBg, adultBg)
};

class MypageTimeMasterAccessor : public BaseMasterDataAccessor<DTOMypageTime, "/mypage/time">
{
};
