#pragma once

#include "event/smr/RewardStockCell.h"

struct DTOEventSmrFlashbattleTerm;

/// The rules of flash battles: for a while after a lane's battle, one member may be fought.
namespace FlashBattle
{

/// By the player's status and the clock alone: neither the terms nor the event's period count.
bool IsFlashBattleOretuccurring();
/// Of the running or the last one.
int GetMemberId();
/// "残り59分"
std::string GetRemainingText();

/// Null outside every term.
const DTOEventSmrFlashbattleTerm* GetTerm(int eventId);
/// Those who may appear in it.
std::vector<int> GetMemberIds(const DTOEventSmrFlashbattleTerm& term);
/// "06/01 00:00〜06/10 23:59"
std::string GetTermText(const DTOEventSmrFlashbattleTerm& term);

/// What skips his stages; 0 when he has none.
int GetTicketId(int eventId, int memberId);
bool IsCleared(int eventId, int memberId, int battleId);
std::vector<RewardStock> GetRareRewards(int eventId, int memberId);

} // namespace FlashBattle
