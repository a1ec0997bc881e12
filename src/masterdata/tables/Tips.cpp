/*
 * Tells whether a category has at least one row of tips.
 */
#include "masterdata/tables/Tips.h"

#include "masterdata/Rows.h"

bool TipsMasterAccessor::IsExistCategoryId(int categoryId)
{
    return FirstWith(All(), &DTOTips::category, categoryId) != nullptr;
}
