#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// The picture that stands for a movie while movies are off.
struct DTOLight : BaseDto
{
    std::string expression;
    std::string image;
    FIELDS(BaseDto, expression, image)
};

class LightMasterAccessor : public BaseMasterDataAccessor<DTOLight, "/light">
{
};
