#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// How much more of a reward there is while the campaign runs.
struct DTOCampaignHsupBonus : BaseDto
{
    int type = 0;
    int relationId = 0; // the reward's id, whatever its kind
    int value = 0;      // percent
    FIELDS(BaseDto, type, relationId, value)
};

class CampaignHsupBonusMasterAccessor : public KeyedMasterDataAccessor<DTOCampaignHsupBonus, "/campaign/hsup/{0}/bonus">
{
};
