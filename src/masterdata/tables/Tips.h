#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

struct DTOTips : BaseDto
{
    int category = 0;
    int mustDisplayCategory = 0; // the category for which it opens by itself
    int conditionType = 0;       // 1: by itself only before a turning point
    std::string title;
    std::string imageId;
    FIELDS(BaseDto, category, mustDisplayCategory, conditionType, title, imageId)
};

class TipsMasterAccessor : public BaseMasterDataAccessor<DTOTips, "/tips">
{
public:
    bool IsExistCategoryId(int categoryId);
};
