/*
 * Answers the questions the flash battle pages ask by joining the player's stored state with the
 * master tables; nothing is kept here between calls. Whether a battle runs comes from the user
 * status, while the terms say who may appear and when. A missing master row or user record turns
 * into null, 0, false or an empty list, so callers test the result instead of the tables.
 */
#include "event/smr/flash/FlashBattle.h"

#include "api/userdata/EventSmrUserBattleFlash.h"
#include "api/userdata/EventSmrUserBattleFlashRewardCount.h"
#include "api/userdata/EventSmrUserStatus.h"
#include "api/userdata/Store.h"
#include "core/util/CollectionExtensions.h"
#include "core/util/GameClock.h"
#include "masterdata/Cells.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/Rows.h"
#include "masterdata/tables/EventSmrFlashbattleRaredropitem.h"
#include "masterdata/tables/EventSmrFlashbattleStage.h"
#include "masterdata/tables/EventSmrFlashbattleTerm.h"
#include "masterdata/tables/Message.h"

namespace FlashBattle
{

bool IsFlashBattleOretuccurring()
{
    return Store<EventSmrUserStatus>().GetFlashBattleRemainSecond() > 0;
}

int GetMemberId()
{
    return Store<EventSmrUserStatus>().GetData().battleFlashMemberId;
}

std::string GetRemainingText()
{
    // Clamped at 0, so that a battle that has run out can't show a negative time.
    const std::int64_t seconds = std::max<std::int64_t>(Store<EventSmrUserStatus>().GetFlashBattleRemainSecond(), 0);
    return DateUtil::SecondToTimeStr(seconds, Message(Msg::COMMON_LABEL_REMAINING), "", 3650);
}

const DTOEventSmrFlashbattleTerm* GetTerm(int eventId)
{
    auto& terms = Master<EventSmrFlashbattleTermMasterAccessor>();
    const auto isNow = [](const auto& term) { return DateUtil::IsBetween(term.startAt, term.endAt, GameClock::Now()); };
    // The first matching row wins if terms overlap. The pointer leads to a master row, which the
    // caller doesn't own.
    return terms.IsExists(eventId) ? FirstWhere(terms.All(eventId), isNow) : nullptr;
}

std::vector<int> GetMemberIds(const DTOEventSmrFlashbattleTerm& term)
{
    std::vector<int> ids;
    // Pieces that are no number are skipped: "12|x|7" gives 12 and 7.
    for (const std::string_view piece : Cells::Split(term.memberId, '|'))
        if (const auto id = Cells::TryInt(piece))
            ids.push_back(*id);
    return ids;
}

std::string GetTermText(const DTOEventSmrFlashbattleTerm& term)
{
    return DateUtil::GetTermStringFormat(term.startAt, term.endAt, "MM/dd HH:mm", false);
}

int GetTicketId(int eventId, int memberId)
{
    auto& stages = Master<EventSmrFlashbattleStageMasterAccessor>();
    if (!stages.IsExists(eventId, memberId) || stages.All(eventId, memberId).empty())
        return 0;
    // The first stage stands for all of the member's stages.
    return stages.All(eventId, memberId).front().specialskipticketId;
}

bool IsCleared(int eventId, int memberId, int battleId)
{
    const auto progress = Store<EventSmrUserBattleFlash>().GetByMemberId(eventId, memberId);
    // A player without a record for this member has cleared nothing.
    return progress && CollectionExtensions::Contains(progress->clearBattleIds, battleId);
}

std::vector<RewardStock> GetRareRewards(int eventId, int memberId)
{
    auto& rows = Master<EventSmrFlashbattleRaredropitemMasterAccessor>();
    if (!rows.IsExists(eventId, memberId))
        return {};
    const auto counts = Store<EventSmrUserBattleFlashRewardCount>().GetByMemberId(eventId, memberId);
    std::vector<RewardStock> stocks;
    // A reward without a count was never drawn: with an upper limit of 5 it gives 0 of 5, and with
    // a stored number of 2 it gives 2 of 5.
    for (const DTOEventSmrFlashbattleRaredropitem& row : rows.All(eventId, memberId))
        stocks.push_back({row.reward, counts.contains(row.id) ? counts.at(row.id)->number : 0, row.upperLimit});
    return stocks;
}

} // namespace FlashBattle
