/*
 * Turns the event's fixed master tables and the player's stored data into the answers that the
 * event's pages show or decide by. The functions keep no state of their own: a call reads Master
 * and Store again, so a page sees new values simply by asking once more. The private helpers do
 * the shared arithmetic, such as points left to the border, usable tickets and calendar days, and
 * the public functions put a rule or a text on top. Where the player has no record yet, the
 * lookups fall back to a plain start value such as zero points or the first relationship.
 */
#include "event/krs/KrsUtil.h"

#include "api/userdata/EventKrsBorderRanking.h"
#include "api/userdata/EventKrsUserBattle.h"
#include "api/userdata/EventKrsUserEmotion.h"
#include "api/userdata/EventKrsUserPointMember.h"
#include "api/userdata/EventKrsUserRelationship.h"
#include "api/userdata/EventKrsUserStatus.h"
#include "api/userdata/EventMiscWinner.h"
#include "api/userdata/EventRankingMyself.h"
#include "api/userdata/EventUserCollectionInfo.h"
#include "api/userdata/EventUserItem.h"
#include "core/corelib/DateTimeUtil.h"
#include "core/util/GameClock.h"
#include "core/util/StringUtil.h"
#include "masterdata/Cells.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventItem.h"
#include "masterdata/tables/EventKrsCollectionphoto.h"
#include "masterdata/tables/EventKrsDate.h"
#include "masterdata/tables/EventKrsMember.h"
#include "masterdata/tables/EventKrsQuest.h"
#include "masterdata/tables/EventKrsRelationship.h"
#include "masterdata/tables/EventKrsSpecialdate.h"
#include "masterdata/tables/Events.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/Message.h"
#include "masterdata/tables/OtherType.h"
#include "rules/EventUtil.h"

#include <numeric>

namespace KrsUtil
{
namespace
{
const DTOEvents& EventOf(int eventId)
{
    return Master<EventsMasterAccessor>().Require(eventId);
}

std::chrono::sys_days CalendarDay(DateTime time)
{
    // The division drops the time of day, so 23:59 and 00:01 of the next date are one day apart
    // although only two minutes lie between them. The count starts at a default DateTime, so use
    // the results only to compare or subtract.
    return std::chrono::sys_days(std::chrono::days(DateTimeUtil::TimeDiffForSecond(DateTime(), time) / 86400));
}

std::chrono::sys_days CalendarDay(const std::string& time)
{
    return CalendarDay(DateUtil::StringToDateTime(time));
}

template<class Table>
const BaseDTOEventStage* FindIn(int eventId, int memberId, int battleId)
{
    // Searches just the rows of this member in this event, so a battle id that belongs to another
    // member gives null.
    return FirstWith(Master<Table>().All(eventId, memberId), &BaseDto::id, battleId);
}

const EventKrsUserBattle& BattlesOf(KrsEventStageType type)
{
    if (type == KrsEventStageType::Quest)
        return Store<EventKrsUserBattleQuest>();
    if (type == KrsEventStageType::Date)
        return Store<EventKrsUserBattleDate>();
    // The special date is what remains after the two tests, so a further stage type would land
    // here until it gets its own branch.
    return Store<EventKrsUserBattleSpecialdate>();
}

const EventRankingMyselfModel& Myself()
{
    return Store<EventRankingMyself>().GetEventRankingMyself();
}

std::int64_t PointsToBorder()
{
    // Zero or less once the border is reached: a border of 5000 and 5200 own points give -200.
    // Callers test the sign.
    return Store<EventKrsBorderRanking>().GetData().point - Myself().totalMemberPoint;
}

int UsableTickets(int eventId, int allPhotos)
{
    const auto held = Store<EventUserCollectionInfo>().GetByMasterId(eventId);
    // A ticket counts only while a photo is lacking. With 20 photos, 17 of them owned, and 5
    // tickets the result is 3. Without a collection record nothing is owned, and the outer max
    // keeps the result at 0 when more photos are owned than the given total.
    const int lacking = allPhotos - (held ? static_cast<int>(held->collectionPhotoIds.size()) : 0);
    return std::max(0, std::min(lacking, Store<EventUserItem>().GetNumberByItemId(eventId, GetPhotoTicketId(eventId))));
}
} // namespace

int GetConstant(int eventId, std::string_view name)
{
    return Master<KrsConstant>().GetIntValue(eventId, name);
}

int GetToday(int eventId)
{
    return Master<EventKrsScheduleMasterAccessor>().GetCurrentScheule(eventId).id;
}

int GetBgType(int eventId)
{
    // Everything outside the first half gets 2, not just the second half itself.
    return EventUtil::IsFirstHalfPeriod(eventId) ? 1 : 2;
}

std::string GetTopLayerPath(int eventId, std::string_view suffix)
{
    // The event id goes in twice, as folder and as file prefix: event 12 with "_promotion" in its
    // first half gives misc/animations/event/top/12/firsthalf/12_promotion_prefab.
    return fmt::format("misc/animations/event/top/{0}/{1}/{0}{2}_prefab", eventId,
                       EventUtil::IsFirstHalfPeriod(eventId) ? "firsthalf" : "secondhalf", suffix);
}

bool IsKrsEvent(int eventId)
{
    // The existence test comes first, so the kind is asked only of an event that is in the table.
    return Master<EventsMasterAccessor>().IsExistsId(eventId) && EventUtil::GetKind(eventId) == EventUtil::Kind::Krs;
}

bool HasMember(int eventId, int memberId)
{
    return IsKrsEvent(eventId) &&
           FirstWith(Master<EventKrsMemberMasterAccessor>().All(eventId), &DTOEventKrsMember::memberId, memberId);
}

int GetRelationshipId(int memberId, int scheduleId)
{
    const auto reached = Store<EventKrsUserRelationship>().GetRelationShip(memberId, scheduleId);
    return reached ? reached->relationshipId : FIRST_RELATIONSHIP_ID;
}

const DTOEventKrsRelationship& GetRelationship(int eventId, int memberId, int scheduleId)
{
    return *Master<EventKrsRelationshipMasterAccessor>().Find(eventId, GetRelationshipId(memberId, scheduleId));
}

int GetEmotionPoint(int memberId, int scheduleId, int emotionId)
{
    const auto emotion = Store<EventKrsUserEmotion>().GetUserEmotion(memberId, scheduleId, emotionId);
    return emotion ? emotion->emotionPoint : 0;
}

Emotions GetEmotions(int memberId, int scheduleId)
{
    Emotions points;
    // Emotion ids start at 1 and the array at 0, hence i + 1. The loop writes each element, which
    // the array needs because it is declared without initial values.
    for (int i = 0; i < std::ssize(points); ++i)
        points[i] = GetEmotionPoint(memberId, scheduleId, i + 1);
    return points;
}

EventKrsUserMemberModel GetMember(int memberId)
{
    const auto member = Store<EventKrsUserMember>().GetByMasterId(memberId);
    return member ? *member : EventKrsUserMemberModel();
}

std::int64_t GetPoints(int memberId)
{
    // The answer to a date that was played brings the new total only with the ranking.
    const auto points = Store<EventKrsUserPointMember>().GetByMasterId(memberId);
    // The larger total wins: 300 in the record and 450 in the ranking give 450. A missing record
    // counts as 0.
    return std::max(points ? points->point : 0, Myself().totalMemberPoint);
}

std::string GetDifficultyName(int difficulty)
{
    // Difficulty names share their table with other categories, so both the category and the value
    // must match.
    for (const DTOOtherType& type : Master<OtherTypeMasterAccessor>().All())
        if (type.category == "StageDifficultyType" && type.value == difficulty)
            return type.name;
    return {};
}

const BaseDTOEventStage* FindStage(KrsEventStageType type, int eventId, int memberId, int battleId)
{
    // This also turns away events of another kind, since HasMember asks for the event's kind
    // first.
    if (!HasMember(eventId, memberId))
        return nullptr;
    switch (type)
    {
    case KrsEventStageType::Quest:
        return FindIn<EventKrsQuestMasterAccessor>(eventId, memberId, battleId);
    case KrsEventStageType::Date:
        return FindIn<EventKrsDateMasterAccessor>(eventId, memberId, battleId);
    case KrsEventStageType::SpecialDate:
        return FindIn<EventKrsSpecialdateMasterAccessor>(eventId, memberId, battleId);
    }
    return nullptr;
}

bool IsCleared(KrsEventStageType type, int memberId, int battleId)
{
    const auto battles = BattlesOf(type).GetByMasterId(memberId);
    return battles && std::ranges::count(battles->clearBattleIds, battleId) > 0;
}

std::optional<int> ItemCountForSpecialGuage(int gauge, int max, int effect)
{
    // A full gauge is tested before the effect, so it needs 0 dates even when a date would add
    // nothing.
    if (gauge >= max)
        return 0;
    // An empty result means that no number of dates fills the gauge, which 0 could not express. It
    // also keeps zero out of the division below.
    if (effect <= 0)
        return {};
    // Rounds up, because a partly used date still has to be played. With gauge 35, max 100 and
    // effect 20 this is (65 + 19) / 20 = 4, as three dates would add only 60.
    return (max - gauge + effect - 1) / effect;
}

std::string GetSpecialDateRemainText(int memberId)
{
    constexpr int limitDays = 3650;
    const std::int64_t seconds =
        std::max<std::int64_t>(Store<EventKrsUserMember>().GetSpecialDateRemainSecond(memberId), 0);
    return DateUtil::SecondToTimeStr(seconds, Message(Msg::COMMON_LABEL_REMAINING), "", limitDays);
}

std::string GetMemberName(int memberId)
{
    return memberId != 0 ? Master<MemberMasterAccessor>().Require(memberId).name : "-";
}

std::string GetResultTime(int eventId)
{
    return DateUtil::StringToDateTime(EventOf(eventId).resultStartAt).Format("MM/dd HH:mm");
}

std::string GetBorderMessage(int eventId)
{
    // The counting period goes first: while it lasts, the message gives the time of the results
    // and says nothing of the border.
    if (EventUtil::IsCountingPeriod(eventId))
        return Message(Msg::EVENT_BORDER_COUNTING, GetResultTime(eventId));
    if (Myself().totalMemberPoint == 0)
        return "-";
    // Exactly 0 points left counts as reached, the same limit that IsInKareshiRange uses.
    return PointsToBorder() > 0 ? Message(Msg::EVENT_BORDER_REMAINING, StringUtil::ToPriceFormat(PointsToBorder()))
                                : Message(Msg::EVENT_BORDER_REACHED);
}

bool IsInKareshiRange(int eventId)
{
    // The test for own points keeps out a player without any, even if the border itself stands at
    // 0.
    return Myself().totalMemberPoint > 0 && PointsToBorder() <= 0 && Store<EventKrsUserStatus>().IsDestinyChoice() &&
           EventUtil::IsSecondHalfPeriod(eventId);
}

int GetBoyfriendId(int eventId, int memberId)
{
    return EventUtil::GetBoyfriendId(eventId, memberId, Myself().totalMemberRanking, HasPrivilege());
}

bool HasPrivilege()
{
    return Store<EventMiscWinner>().GetData().winningStatus != 0;
}

int GetPhotoTicketId(int eventId)
{
    return Master<EventItemMasterAccessor>().FindFirstByType(eventId, "CollectionPhotoTicket").id;
}

int GetPhotoBadgeCount(int eventId)
{
    return UsableTickets(eventId,
                         static_cast<int>(Master<EventKrsCollectionphotoMasterAccessor>().All(eventId).size()));
}

int CountPhotosToDraw(int eventId)
{
    // The column lists the places page by page, so "6|6|4" adds up to 16.
    const std::vector<int> pages = Cells::Ints(EventOf(eventId).collectionNumber, '|');
    return UsableTickets(eventId, std::accumulate(pages.begin(), pages.end(), 0));
}

std::optional<DayChange> GetDayChange(int eventId, std::string_view lastToldAt)
{
    auto& schedule = Master<EventKrsScheduleMasterAccessor>();
    const DTOEventKrsSchedule today = schedule.GetCurrentScheule(eventId);
    // A day is news only if it starts at least one second after the last telling. With an empty
    // lastToldAt the time is not compared, and the present day is news.
    if (today.id == 0 || (!lastToldAt.empty() && DateTimeUtil::TimeDiffForSecond(lastToldAt, today.startAt) < 1))
        return {};

    DayChange change{.day = today.dayType, .period = today.periodType};
    // The day before is looked up as id - 1, so schedule ids must run on without gaps. On the
    // first day nothing is found: previousDay stays 0 and the period stays set.
    if (const DTOEventKrsSchedule* previous = FirstWith(schedule.All(eventId), &BaseDto::id, today.id - 1))
    {
        change.previousDay = previous->dayType;
        if (previous->periodType != today.periodType)
            change.period.reset();
    }
    return change;
}

std::vector<const DTOEventKrsSchedule*> GetDaysOf(int eventId, EventKrsHalf half)
{
    const DateTime secondHalf = DateUtil::StringToDateTime(EventOf(eventId).secondHalfStartAt);
    std::vector<const DTOEventKrsSchedule*> days;
    for (const DTOEventKrsSchedule& day : Master<EventKrsScheduleMasterAccessor>().All(eventId))
        if ((DateUtil::StringToDateTime(day.endAt) < secondHalf) == (half == EventKrsHalf::FIRST_HALF))
            days.push_back(&day);
    return days;
}

EventKrsHalf GetCurrentHalf(int eventId)
{
    // Only dates count: if the second half starts on the 7th at 15:00, the whole of the 7th is
    // already the second half here.
    return CalendarDay(GameClock::Now()) < CalendarDay(EventOf(eventId).secondHalfStartAt) ? EventKrsHalf::FIRST_HALF
                                                                                           : EventKrsHalf::SECOND_HALF;
}

int GetFirstShownDay(int eventId, EventKrsHalf half)
{
    // The half that is not running opens at its first row.
    if (half != GetCurrentHalf(eventId))
        return 0;
    // Schedule ids count from 1 and rows from 0. With no present day this is -1, which the last
    // line lifts to 0.
    int index = GetToday(eventId) - 1;
    if (half == EventKrsHalf::SECOND_HALF)
        index -= static_cast<int>(
            (CalendarDay(EventOf(eventId).secondHalfStartAt) - CalendarDay(EventOf(eventId).startAt)).count());
    // The max is applied last, so an empty list gives 0. std::clamp would not do, as its upper
    // bound would then be -1, below the lower.
    return std::max(0, std::min(index, static_cast<int>(GetDaysOf(eventId, half).size()) - 1));
}
} // namespace KrsUtil
