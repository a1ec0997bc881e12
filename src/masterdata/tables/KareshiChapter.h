/*
 * Describes a named chapter with a start and an end, read from the table "/kareshi/chapter".
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

struct DTOKareshiChapter : BaseDto
{
    std::string name;
    std::string startAt;
    std::string endAt;
    FIELDS(BaseDto, name, startAt, endAt)
};

class KareshiChapterMasterAccessor : public BaseMasterDataAccessor<DTOKareshiChapter, "/kareshi/chapter">
{
};
