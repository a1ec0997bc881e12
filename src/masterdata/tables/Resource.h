/*
 * Keeps client, resource and master versions side by side as texts, read from "/resource".
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

struct DTOResource : BaseDto
{
    std::string clientVersion;
    std::string resourceVersion;
    std::string masterVersion;
    FIELDS(BaseDto, clientVersion, resourceVersion, masterVersion)
};

class ResourceMasterAccessor : public BaseMasterDataAccessor<DTOResource, "/resource">
{
};
