/*
 * Lists the promotion movies of a krs event, each with its picture, its movie id and the period it
 * covers.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

struct DTOEventKrsPromotionMovie : BaseDto
{
    std::string name;
    std::string imageId;
    std::string movieid;
    std::string startAt;
    std::string endAt;
    FIELDS(BaseDto, name, imageId, movieid, startAt, endAt)
};

class EventKrsPromotionMovieMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventKrsPromotionMovie, "/event/krs/{0}/promotion/movie">
{
};
