#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// The terms to agree to. The highest id is the latest version.
struct DTOCampaignLotyNotation : BaseDto
{
    std::string title;
    std::string text;
    FIELDS(BaseDto, title, text)
};

class CampaignLotyNotationMasterAccessor
    : public KeyedMasterDataAccessor<DTOCampaignLotyNotation, "/campaign/loty/{0}/notation">
{
public:
    /// Throws a std::runtime_error when the campaign has no terms.
    const DTOCampaignLotyNotation& GetLastestNotation(int campaignId);
};
