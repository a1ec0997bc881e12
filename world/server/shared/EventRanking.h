// The events' rankings, in which the player stands among the invented ones by the points that he has earned.
#pragma once

#include "api/userdata/EventKrsBorderRanking.h"
#include "api/userdata/EventKrsUserStatus.h"
#include "api/userdata/EventRankingMyself.h"
#include "world/server/shared/Events.h"
#include "world/server/shared/Invented.h"

namespace server
{

/// The boyfriend ranking event writes it; its rankings read whom the player courts.
struct EventKrsStatus : Record
{
    static constexpr const char* Name = "event krs status";
    EventKrsUserStatusModel event_krs_user_status;
    FIELDS(Record, event_krs_user_status)
};

/// By all points of the event, or in the boyfriend ranking event by those with that member.
Ranking TotalRanking(Call& call, int eventId, int memberId = 0);
/// Of the boyfriend ranking event, by the points with all members together.
Ranking FirstHalfRanking(Call& call, int eventId);

/// For an answer's `event_ranking_myself`. In the boyfriend ranking event the total is that of the courted member.
EventRankingMyselfModel OwnStanding(Call& call, int eventId);

/// The last place that still makes the member's boyfriend, and the points that it has now.
EventKrsBorderRankingModel BorderOf(Call& call, int eventId, int memberId);

/// Grants what the player's places have earned, each once: the first half's from the second half on, the final one's
/// once the results are out and, in the boyfriend ranking event, the destiny choice is made. Does nothing before.
void GiveRankingRewards(Call& call, int eventId);

/// All that a visit to the top page brings, in the kinds whose prologue waits for no choice.
template<class Status, class Answer>
void AnswerUserCheck(Call& call, int eventId, Status& status, Answer& answer)
{
    const DTOEvents& event = EnterEvent(call, eventId);
    const DueStory due = AdvanceStatus(call, event, status.statusId);
    answer.prologueStoryId = due.prologueStoryId;
    answer.epilougeStoryId = due.epilougeStoryId;
    GiveLoginBonus(call, event, status.loginBonusIds);
    GiveRankingRewards(call, eventId);
    answer.event_ranking_myself = OwnStanding(call, eventId);
}

} // namespace server
