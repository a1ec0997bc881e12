/*
 * Finds a campaign's current terms by the highest id.
 */
#include "masterdata/tables/CampaignLotyNotation.h"

const DTOCampaignLotyNotation& CampaignLotyNotationMasterAccessor::GetLastestNotation(int campaignId)
{
    const auto& versions = All(campaignId);
    // Without rows max_element would return end(), which must not be dereferenced.
    if (versions.empty())
        throw MissingRow(KeyedTableName(FilePath, std::array{campaignId}), 1);
    return *std::ranges::max_element(versions, {}, &DTOCampaignLotyNotation::id);
}
