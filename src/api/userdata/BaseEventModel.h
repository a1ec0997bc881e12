#pragma once

#include "engine/base/Record.h"

/// The bases of rows that belong to one event or one campaign.
struct BaseEventModel : Record
{
    int eventId = 0;
    FIELDS(Record, eventId)
};

struct BaseCampaignModel : Record
{
    int campaignId = 0;
    FIELDS(Record, campaignId)
};
