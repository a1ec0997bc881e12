#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/BaseLocalData.h"

#include <set>

/// How far the player is with a member.
struct EventKrsUserMemberModel : BaseEventModel
{
    std::string userId;
    int memberId = 0;
    int dateGauge = 0;
    int dateRemainCount = 0;
    int specialdateGauge = 0;
    std::string specialdateExpireAt; // empty while none runs
    FIELDS(BaseEventModel, userId, memberId, dateGauge, dateRemainCount, specialdateGauge, specialdateExpireAt)
};

/// By member.
class EventKrsUserMember : public BaseLocalData<EventKrsUserMemberModel>
{
public:
    /// 0 or less once the special date is over; -1 when there was none.
    std::int64_t GetSpecialDateRemainSecond(int memberId) const;
    bool IsSpecialDateProcessing(int memberId) const { return GetSpecialDateRemainSecond(memberId) > 0; }

    /// True once after a special date has ended that was seen running.
    bool CheckSpecialDateStatusReset(int memberId);

    /// False while the special date runs. Otherwise the player is told by a SpecialDateEndNotice, and the caller is to
    /// stop.
    bool SpecialDateEndAndGotoEventTop(int eventId, int memberId);

protected:
    void CreateMapData(const Rows<EventKrsUserMemberModel>& list) override;

private:
    std::set<int> _specialDateStatus; // members whose special date was seen running
};

/// The screen shows the message in a tooltip, and opens the event's top page when that closes.
struct SpecialDateEndNotice
{
    int eventId = 0;
    std::string message;
};
