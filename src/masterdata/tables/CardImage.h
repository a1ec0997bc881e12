/*
 * Describes card pictures, each with the horizontal position that goes with it.
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

struct DTOCardImage : BaseDto
{
    std::string image;
    int position = 0; // 0 to 100: from left to right
    FIELDS(BaseDto, image, position)
};

class CardImageMasterAccessor : public BaseMasterDataAccessor<DTOCardImage, "/card/image">
{
};
