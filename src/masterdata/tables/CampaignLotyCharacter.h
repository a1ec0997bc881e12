#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// A member for whom the player can enter the lottery.
struct DTOCampaignLotyCharacter : BaseDto
{
    int memberId = 0;
    std::string img;
    std::string beforeMemberMessage;
    std::string winningMemberMessage;
    std::string afterWinningMemberMessage;
    std::string failedMemberMessage;
    std::string afterFailedMemberMessage;
    FIELDS(BaseDto, memberId, img, beforeMemberMessage, winningMemberMessage, afterWinningMemberMessage,
           failedMemberMessage, afterFailedMemberMessage)
};

class CampaignLotyCharacterMasterAccessor
    : public KeyedMasterDataAccessor<DTOCampaignLotyCharacter, "/campaign/loty/{0}/character">
{
public:
    /// Null when the member does not take part.
    const DTOCampaignLotyCharacter* FindByMemberId(int campaignId, int memberId);
    std::vector<int> GetMemberList(int campaignId);
};
