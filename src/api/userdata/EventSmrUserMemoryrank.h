/*
 * Declares the player's rank and experience in an event, with a store that adds nothing to its
 * base.
 */
#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/SingleLocalData.h"

struct EventSmrUserMemoryrankModel : BaseEventModel
{
    std::string userId;
    int rank = 0;
    int experience = 0;
    FIELDS(BaseEventModel, userId, rank, experience)
};

class EventSmrUserMemoryrank : public SingleLocalData<EventSmrUserMemoryrankModel>
{
};
