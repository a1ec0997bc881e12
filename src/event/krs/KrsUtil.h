#pragma once

#include "api/userdata/EventKrsUserMember.h"
#include "core/util/YarboEnum.h"
#include "masterdata/tables/EventKrsConstant.h"
#include "masterdata/tables/EventKrsSchedule.h"

struct BaseDTOEventStage;
struct DTOEventKrsRelationship;

using KrsConstant = EventKrsConstantMasterAccessor;

/// The rules of the boyfriend ranking event that its pages ask.
namespace KrsUtil
{
inline constexpr int FIRST_RELATIONSHIP_ID = 1;
/// Honesty, gentleness and humour, by their ids less one.
using Emotions = std::array<int, 3>;

int GetConstant(int eventId, std::string_view name);
/// The id of the schedule's present day; 0 when there is none.
int GetToday(int eventId);
/// Which of the event's backgrounds it is the time for.
int GetBgType(int eventId);
/// The layout of the present half's background, or with a suffix of what belongs to it.
std::string GetTopLayerPath(int eventId, std::string_view suffix = {});
bool IsKrsEvent(int eventId);
bool HasMember(int eventId, int memberId);

// ---- With a member, on a day ----

int GetRelationshipId(int memberId, int scheduleId);
const DTOEventKrsRelationship& GetRelationship(int eventId, int memberId, int scheduleId);
int GetEmotionPoint(int memberId, int scheduleId, int emotionId);
Emotions GetEmotions(int memberId, int scheduleId);

// ---- Stages and dates ----

/// All zero before the player has spent time with him.
EventKrsUserMemberModel GetMember(int memberId);
/// The event points that were earned with the courted member.
std::int64_t GetPoints(int memberId);
/// Empty for 0.
std::string GetDifficultyName(int difficulty);
/// Null when there is no such stage.
const BaseDTOEventStage* FindStage(KrsEventStageType type, int eventId, int memberId, int battleId);
bool IsCleared(KrsEventStageType type, int memberId, int battleId);
/// How many dates fill the gauge of the special date; none do when a date adds nothing.
std::optional<int> ItemCountForSpecialGuage(int gauge, int max, int effect);
/// "残り5分"; "残り0秒" once it is over.
std::string GetSpecialDateRemainText(int memberId);

// ---- The top page ----

/// "-" for nobody.
std::string GetMemberName(int memberId);
std::string GetBorderMessage(int eventId);
/// "06/07 15:00"
std::string GetResultTime(int eventId);
/// In the second half, with the destiny choice made and the border's points reached.
bool IsInKareshiRange(int eventId);
/// The title that the player's final rank and the lottery have earned; 0 for none.
int GetBoyfriendId(int eventId, int memberId);
bool HasPrivilege();

int GetPhotoTicketId(int eventId);
/// The tickets that can still bring a photo: by the table of photos, and by the places on the collection's pages.
int GetPhotoBadgeCount(int eventId);
int CountPhotosToDraw(int eventId);

struct DayChange
{
    int previousDay = 0; // 0 on the first one
    int day = 0;
    std::optional<int> period; // none when a new one begins
};
/// The new day that the player has not been told of since `lastToldAt`, which may be empty.
std::optional<DayChange> GetDayChange(int eventId, std::string_view lastToldAt);

// ---- The history ----

std::vector<const DTOEventKrsSchedule*> GetDaysOf(int eventId, EventKrsHalf half);
/// By the calendar's day.
EventKrsHalf GetCurrentHalf(int eventId);
/// The row of a half at which its list opens.
int GetFirstShownDay(int eventId, EventKrsHalf half);
} // namespace KrsUtil
