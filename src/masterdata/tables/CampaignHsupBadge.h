#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// Its id is the campaign's.
struct DTOCampaignHsupBadge : BaseDto
{
    std::string badgeDisplay; // separated by "|"; 1: love battles, 2: the events below
    std::string eventId;      // ids separated by "|"
    FIELDS(BaseDto, badgeDisplay, eventId)
};

class CampaignHsupBadgeMasterAccessor : public KeyedMasterDataAccessor<DTOCampaignHsupBadge, "/campaign/hsup/{0}/badge">
{
};
