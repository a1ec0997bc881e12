/*
 * Lists a member's voices that are out by now, and picks from them those that the player owns.
 */
#include "masterdata/tables/Voice.h"

#include "core/corelib/DateTimeUtil.h"
#include "core/util/GameClock.h"
#include "masterdata/Rows.h"

std::vector<const DTOVoice*> VoiceMasterAccessor::GetVoicesByMemberId(int memberId)
{
    // Read once, so that one moment holds for all rows.
    const DateTime now = GameClock::Now();
    return AllWhere(All(), [&](const DTOVoice& voice)
                    { return voice.memberId == memberId && DateTimeUtil::CompareDatetime(voice.releaseAt, now, 0); });
}

std::vector<int> VoiceMasterAccessor::GetHasVoicesByMemberId(int memberId, const std::vector<int>& owned)
{
    std::vector<int> ids;
    // An owned voice that is not out yet is left out.
    for (const DTOVoice* voice : GetVoicesByMemberId(memberId))
        if (std::ranges::count(owned, voice->id) > 0)
            ids.push_back(voice->id);
    return ids;
}
