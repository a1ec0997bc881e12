#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// The token by which the attribution service knows an event of the app.
struct DTOAttribution : BaseDto
{
    std::string eventName;
    std::string token; // empty: not sent
    FIELDS(BaseDto, eventName, token)
};

class AttributionMasterAccessor : public BaseMasterDataAccessor<DTOAttribution, "/attribution">
{
};
