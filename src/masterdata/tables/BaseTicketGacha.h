#pragma once

#include "masterdata/BaseDto.h"

/// A way to draw that a ticket can pay for.
struct BaseDTOTicketGacha : BaseDto
{
    int ticketId = 0; // 0: none
    FIELDS(BaseDto, ticketId)
};
