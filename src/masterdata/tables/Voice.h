#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

struct DTOVoice : BaseDto
{
    int memberId = 0;
    std::string title;
    std::string releaseAt;
    int eventId = 0;
    FIELDS(BaseDto, memberId, title, releaseAt, eventId)
};

class VoiceMasterAccessor : public BaseMasterDataAccessor<DTOVoice, "/voice">
{
public:
    /// Those that are out.
    std::vector<const DTOVoice*> GetVoicesByMemberId(int memberId);

    /// The ids of those that are among `owned`.
    std::vector<int> GetHasVoicesByMemberId(int memberId, const std::vector<int>& owned);
};
