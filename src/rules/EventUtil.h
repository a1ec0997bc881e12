#pragma once

#include "rules/BaseGaugeData.h"

#include <string>
#include <vector>

struct BaseDTOEventCollectionPhoto;
struct BaseDTOEventStory;
struct BaseDTOEventTips;

/// What depends on an event's kind and periods. An event that the table lacks throws.
namespace EventUtil
{

enum class Kind
{
    None,
    Krs, // the boyfriend ranking event
    Mes, // the lane story event
    Smr, // the memory-rank point event
};
Kind GetKind(int eventId);

// Both ends belong to a period. Between the halves lies a break that belongs to none but the first of these.
bool IsOpen(int eventId);
bool IsFirstHalfPeriod(int eventId);
bool IsSecondHalfPeriod(int eventId);
bool IsCountingPeriod(int eventId);
bool IsAnnouncementPeriod(int eventId);

std::string GetEventTopAnimationBundleName(int eventId);
/// Null for a kind without photos.
const BaseDTOEventCollectionPhoto* FindEventCollectionPhoto(int eventId, int id);
int CountEventCollectionPhotos(int eventId);
std::vector<const BaseDTOEventStory*> FindEventStory(int eventId);
/// Those of a category, or with `must` those that open by themselves for it.
std::vector<const BaseDTOEventTips*> FindEventTips(int eventId, int categoryId, bool must);

/// How many special skip tickets can be used at once; 0 when the constant is no number.
int GetSpecialSkipTicketLimit(int eventId);

/// While there is a rank after `nowRank`.
BaseGaugeData GetMemoryRankGaugeData(int eventId, int nowRank, int nowExp, int maxRank);
/// From the last regular rank on, where every rank takes the same.
BaseGaugeData GetRepeatMemoryRankGaugeData(int eventId, int nowExp);

/// A box that refills itself can be reset when it is empty, any other when its reset items are drawn.
bool IsBoxGachaReset(int eventId, int settingId);

/// Of a memory-rank point event: whether these stages are all of the lane's.
bool IsLaneCleared(int eventId, int laneId, const std::vector<int>& clearBattleIds);

/// The title that a final rank earns; 0 for none.
int GetBoyfriendId(int eventId, int memberId, int rank, bool privilege);

} // namespace EventUtil
