/*
 * Describes named terms with a start, an end and a background, read from the table "/mypage/term".
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

struct DTOMypageTerm : BaseDto
{
    int termId = 0;
    std::string startAt;
    std::string endAt;
    std::string name;
    int backgroundId = 0;
    FIELDS(BaseDto, termId, startAt, endAt, name, backgroundId)
};

class MypageTermMasterAccessor : public BaseMasterDataAccessor<DTOMypageTerm, "/mypage/term">
{
};
