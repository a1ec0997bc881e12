/*
 * Maps the rows of the "/ticket" table to DTOTicket; a member is read through its entry in FIELDS,
 * so a new column needs one too.
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

struct DTOTicket : BaseDto
{
    int type = 0; // a GachaTicketType
    std::string name;
    std::string description;
    int upperLimit = 0;
    int rarity = 0;
    int sort = 0;
    std::string displayStartAt;
    std::string displayEndAt;
    FIELDS(BaseDto, type, name, description, upperLimit, rarity, sort, displayStartAt, displayEndAt)
};

class TicketMasterAccessor : public BaseMasterDataAccessor<DTOTicket, "/ticket">
{
};
