/*
 * Reads a campaign's lottery characters, either one by member or the member ids of all.
 */
#include "masterdata/tables/CampaignLotyCharacter.h"

#include "masterdata/Rows.h"

const DTOCampaignLotyCharacter* CampaignLotyCharacterMasterAccessor::FindByMemberId(int campaignId, int memberId)
{
    return FirstWith(All(campaignId), &DTOCampaignLotyCharacter::memberId, memberId);
}

// Keeps the order of the rows and any repeated member; empty when there are no rows.
std::vector<int> CampaignLotyCharacterMasterAccessor::GetMemberList(int campaignId)
{
    std::vector<int> members;
    for (const DTOCampaignLotyCharacter& character : All(campaignId))
        members.push_back(character.memberId);
    return members;
}
