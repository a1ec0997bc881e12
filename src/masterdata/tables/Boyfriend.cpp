/*
 * Looks up a title by its type text; the first match wins.
 */
#include "masterdata/tables/Boyfriend.h"

#include "masterdata/Rows.h"

const DTOBoyfriend* BoyfriendMasterAccessor::GetByType(std::string_view boyfriendType)
{
    return FirstWith(All(), &DTOBoyfriend::type, boyfriendType);
}
