/*
 * Matches on the apiName column instead of the id and passes a null result on.
 */
#include "masterdata/tables/Apierror.h"

#include "masterdata/Rows.h"

const DTOApierror* ApierrorMasterAccessor::FindByApiName(std::string_view apiName)
{
    return LastWith(All(), &DTOApierror::apiName, apiName);
}
