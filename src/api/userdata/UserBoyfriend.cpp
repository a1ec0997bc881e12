/*
 * Sorts the player's boyfriend titles by member and finds the one in force. Update lets in only
 * titles that the master table knows, and the later lookups rely on that.
 */
#include "api/userdata/UserBoyfriend.h"

#include "core/util/GameClock.h"
#include "masterdata/Cells.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BoyfriendMember.h"

void UserBoyfriend::Update(const UserBoyfriendModel& model)
{
    _userBoyfriendDict.clear();
    for (const std::string& title : model.boyfriendMembers)
    {
        const auto parts = Cells::Split(title, '-');
        const auto id = Cells::TryInt(parts.front());
        const auto memberId = parts.size() > 1 ? Cells::TryInt(parts[1]) : std::nullopt;
        auto& titles = Master<BoyfriendMemberMasterAccessor>();
        // "12-3" is title 12 of member 3. Entries without a second part, with parts that are no
        // numbers, or unknown to the master table are skipped.
        if (id && memberId && titles.IsExists(*memberId) && titles.IsExistsId(*memberId, *id))
            _userBoyfriendDict[*memberId].push_back(*id);
    }
}

const std::vector<int>& UserBoyfriend::GetList(int memberId) const
{
    // Static, so that the returned reference stays good for a member without titles.
    static const std::vector<int> none;
    const auto titles = _userBoyfriendDict.find(memberId);
    return titles == _userBoyfriendDict.end() ? none : titles->second;
}

int UserBoyfriend::GetBoyfriendMemberIdIfValidTerm(int memberId) const
{
    for (const int id : GetList(memberId))
    {
        const DTOBoyfriendMember* title = Master<BoyfriendMemberMasterAccessor>().Find(memberId, id);
        // No null check is needed: Update has already found each id in the master table.
        if (DateUtil::IsBetween(title->startAt, title->endAt, GameClock::Now()))
            return id;
    }
    return 0;
}
