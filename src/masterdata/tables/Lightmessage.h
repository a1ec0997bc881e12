#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// The line that stands for a cut-in movie while movies are off.
struct DTOLightmessage : BaseDto
{
    int memberId = 0;
    std::string expression;
    std::string message;
    FIELDS(BaseDto, memberId, expression, message)
};

class LightmessageMasterAccessor : public BaseMasterDataAccessor<DTOLightmessage, "/lightmessage">
{
public:
    using BaseMasterDataAccessor::Find;
    /// Throws a std::runtime_error when the movie has no line.
    const DTOLightmessage* Find(int memberId, std::string_view expression);
};
