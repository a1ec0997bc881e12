#pragma once

#include "api/endpoints/EventBattlePostData.h"
#include "api/userdata/EventBattleResultModel.h"
#include "api/userdata/EventKrsUserPointMember.h"
#include "api/userdata/EventKrsUserPointTotal.h"
#include "api/userdata/EventMesUserPoint.h"
#include "api/userdata/EventMesUserStoryChoiceHistory.h"
#include "api/userdata/EventSmrUserPoint.h"
#include "api/userdata/EventUserCollectionInfo.h"
#include "masterdata/tables/Events.h"
#include "rules/EventUtil.h"
#include "world/server/shared/Battles.h"

// What the three kinds of event do alike. A handler begins with EnterEvent; from then on the points, `event_user_story`
// and `event_user_collection_photo` reach its answer by themselves.

namespace server
{

using EventKind = EventUtil::Kind;

/// How long a request is taken, from the event's start on, and how it is refused afterwards.
enum class During
{
    Pages,     // until `completedAt`; the game goes to my page
    Play,      // until `endAt`; the game goes to the event's top page
    BattleEnd, // until `battleGraceAt`; the battle leaves for my page
};

/// Refuses an event that is unknown, of another kind, or outside that time.
const DTOEvents& EnterEvent(Call& call, int eventId, EventKind kind, During during = During::Pages);
/// The same for any kind.
const DTOEvents& EnterEvent(Call& call, int eventId, During during = During::Pages);

// ---- Arriving ----

/// Once a day while they are on offer, the next of the event's login bonuses; notes it in the status' list.
void GiveLoginBonus(Call& call, const DTOEvents& event, std::vector<int>& loginBonusIds);

struct DueStory
{
    int prologueStoryId = 0;
    int epilougeStoryId = 0;
};
/// Moves the status on by a step: the prologue is due on the first visit, the epilogue on the next one once the
/// results are out. That story is released.
DueStory AdvanceStatus(Call& call, const DTOEvents& event, int& statusId);

// ---- Points ----

/// Only AddPoints changes them. Each kind keeps to its own records.
struct EventPoints : Record
{
    static constexpr const char* Name = "event points";
    EventSmrUserPointModel event_smr_user_point;
    EventMesUserPointModel event_mes_user_point;
    std::vector<EventKrsUserPointMemberModel> event_krs_user_point_member;
    EventKrsUserPointTotalModel event_krs_user_point_total;
    FIELDS(Record, event_smr_user_point, event_mes_user_point, event_krs_user_point_member, event_krs_user_point_total)
};

struct Points
{
    std::int64_t all = 0;
    std::int64_t firstHalf = 0; // the lane story event does not tell its halves apart
    std::int64_t secondHalf = 0;
};
/// In the boyfriend ranking event those with one member, or with 0 those with all of them together.
Points PointsOf(Call& call, int eventId, int memberId = 0);

/// Gives the rewards of every total that is passed, and reports Did::EarnEventPoints with the points as its count.
/// Of the result it fills how the points stood before and after.
EventBattleResultModel AddPoints(Call& call, int eventId, int memberId, std::int64_t points);

/// In percent: the five best special cards, and in the boyfriend ranking event that member's badges.
int BonusRate(Call& call, int eventId, int memberId = 0);

// ---- Battles ----

/// For the calls of Battles.h.
Stage EventStage(const BaseDTOEventStage& row, int eventId, int memberId = 0, int eventStageType = 0);

struct Wins
{
    int times = 1;
    bool bySpecialTicket = false;
};

/// As SkipBattle, with either of the stage's tickets. The special one costs no stamina, and only so many go at once.
/// Whether the stage was cleared is for the handler to check.
Wins SkipEventBattle(Call& call, const Stage& stage, int deckNo, const ConsumeItemModel& tickets);

/// Adds the stage's points, raised by BonusRate and `moreRate`, and by a special ticket's effect.
EventBattleResultModel EarnPoints(Call& call, const Stage& stage, Wins wins = {}, int moreRate = 0);

// ---- What stays when the event is over ----

/// False when it was released before.
bool ReleaseEventStory(Call& call, int eventId, int storyId);

struct EventPhotos : Record
{
    static constexpr const char* Name = "event photos";
    EventUserCollectionPhotoModel event_user_collection_photo;
    FIELDS(Record, event_user_collection_photo)
};
/// One of the photos that the player lacks, by their rates, is his now; 0 when he has all.
int DrawPhoto(Call& call, int eventId);

/// The lane story event writes them; the history tells them.
struct EventChoices : Record
{
    static constexpr const char* Name = "event choices";
    std::vector<EventMesUserStoryChoiceHistoryModel> event_mes_user_story_choice_history;
    FIELDS(Record, event_mes_user_story_choice_history)
};

} // namespace server
