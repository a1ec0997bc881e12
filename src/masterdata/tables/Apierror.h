#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// How the failure of a request is shown.
struct DTOApierror : BaseDto
{
    std::string apiName; // "api/" and the request's name
    int transitionType = 0;
    std::string title;
    std::string message;
    FIELDS(BaseDto, apiName, transitionType, title, message)
};

class ApierrorMasterAccessor : public BaseMasterDataAccessor<DTOApierror, "/apierror">
{
public:
    /// Null when the request has none.
    const DTOApierror* FindByApiName(std::string_view apiName);
};
