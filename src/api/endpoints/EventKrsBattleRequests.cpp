/*
 * Copies the answers of the quest, date and special date battles of the Krs event into the stores.
 * Each handler writes just the parts that its own answer carries, and none reads a store back, so
 * the answer is the only source. Starts, ends and the retire write UserBattleStatus, while skips
 * don't. Ends and skips also write the point total and the player's ranking. Member, point member,
 * battle, emotion and relationship updates pass false as a second argument; the others pass none.
 */
#include "api/endpoints/EventKrsBattleRequests.h"

// Touches only the quest and the battle status; points, members and ranking wait for the end.
void EventKrsBattleQuestStartRequest::OnYarboReceiveData()
{
    const EventKrsBattleQuestStartResponseData& body = GetResultBody();
    Store<EventKrsUserBattleQuest>().Update(body.event_krs_user_battle_quest, false);
    Store<UserBattleStatus>().Update(body.user_battle_status);
}

// The widest of the handlers. Besides points and ranking, a finished quest updates emotions and
// relationships, which otherwise only the quest skip does.
void EventKrsBattleQuestEndRequest::OnYarboReceiveData()
{
    const EventKrsBattleQuestEndResponseData& body = GetResultBody();
    Store<EventKrsUserStatus>().Update(body.event_krs_user_status);
    Store<EventKrsUserMember>().Update(body.event_krs_user_member, false);
    Store<EventKrsUserPointMember>().Update(body.event_krs_user_point_member, false);
    Store<EventKrsUserPointTotal>().Update(body.event_krs_user_point_total);
    // A quest's end refreshes the date battles too, so the date data can change without any date
    // being played.
    Store<EventKrsUserBattleDate>().Update(body.event_krs_user_battle_date, false);
    Store<UserBattleStatus>().Update(body.user_battle_status);
    Store<EventKrsUserBattleQuest>().Update(body.event_krs_user_battle_quest, false);
    Store<EventKrsUserEmotion>().Update(body.event_krs_user_emotion, false);
    Store<EventKrsUserRelationship>().Update(body.event_krs_user_relationship, false);
    Store<EventRankingMyself>().Update(body.event_ranking_myself);
}

// The same stores as the quest's end, less the date battles and the battle status.
void EventKrsBattleQuestSkipRequest::OnYarboReceiveData()
{
    const EventKrsBattleQuestSkipResponseData& body = GetResultBody();
    Store<EventKrsUserStatus>().Update(body.event_krs_user_status);
    Store<EventKrsUserMember>().Update(body.event_krs_user_member, false);
    Store<EventKrsUserPointMember>().Update(body.event_krs_user_point_member, false);
    Store<EventKrsUserPointTotal>().Update(body.event_krs_user_point_total);
    Store<EventKrsUserBattleQuest>().Update(body.event_krs_user_battle_quest, false);
    Store<EventKrsUserEmotion>().Update(body.event_krs_user_emotion, false);
    Store<EventKrsUserRelationship>().Update(body.event_krs_user_relationship, false);
    Store<EventRankingMyself>().Update(body.event_ranking_myself);
}

// Unlike a quest's start, this already updates the event status and the members, so those stores
// change before the battle is played.
void EventKrsBattleDateStartRequest::OnYarboReceiveData()
{
    const EventKrsBattleDateStartResponseData& body = GetResultBody();
    Store<EventKrsUserStatus>().Update(body.event_krs_user_status);
    Store<EventKrsUserMember>().Update(body.event_krs_user_member, false);
    Store<EventKrsUserBattleDate>().Update(body.event_krs_user_battle_date, false);
    Store<UserBattleStatus>().Update(body.user_battle_status);
}

// Writes the point total but no points by member, which the date skip does write.
void EventKrsBattleDateEndRequest::OnYarboReceiveData()
{
    const EventKrsBattleDateEndResponseData& body = GetResultBody();
    Store<EventKrsUserStatus>().Update(body.event_krs_user_status);
    Store<EventKrsUserMember>().Update(body.event_krs_user_member, false);
    Store<EventKrsUserPointTotal>().Update(body.event_krs_user_point_total);
    Store<EventKrsUserBattleDate>().Update(body.event_krs_user_battle_date, false);
    Store<UserBattleStatus>().Update(body.user_battle_status);
    Store<EventRankingMyself>().Update(body.event_ranking_myself);
}

// Swaps the battle status of the date's end for the points by member; the other stores are the
// same.
void EventKrsBattleDateSkipRequest::OnYarboReceiveData()
{
    const EventKrsBattleDateSkipResponseData& body = GetResultBody();
    Store<EventKrsUserStatus>().Update(body.event_krs_user_status);
    Store<EventKrsUserMember>().Update(body.event_krs_user_member, false);
    Store<EventKrsUserPointMember>().Update(body.event_krs_user_point_member, false);
    Store<EventKrsUserPointTotal>().Update(body.event_krs_user_point_total);
    Store<EventKrsUserBattleDate>().Update(body.event_krs_user_battle_date, false);
    Store<EventRankingMyself>().Update(body.event_ranking_myself);
}

// Follows the date's start, with the special date rows in place of the date rows.
void EventKrsBattleSpecialdateStartRequest::OnYarboReceiveData()
{
    const EventKrsBattleSpecialdateStartResponseData& body = GetResultBody();
    Store<EventKrsUserStatus>().Update(body.event_krs_user_status);
    Store<EventKrsUserMember>().Update(body.event_krs_user_member, false);
    Store<UserBattleStatus>().Update(body.user_battle_status);
    Store<EventKrsUserBattleSpecialdate>().Update(body.event_krs_user_battle_specialdate, false);
}

// Writes both the points by member and the battle status, so it covers all that the special date's
// start and skip write between them.
void EventKrsBattleSpecialdateEndRequest::OnYarboReceiveData()
{
    const EventKrsBattleSpecialdateEndResponseData& body = GetResultBody();
    Store<EventKrsUserStatus>().Update(body.event_krs_user_status);
    Store<EventKrsUserMember>().Update(body.event_krs_user_member, false);
    Store<EventKrsUserPointMember>().Update(body.event_krs_user_point_member, false);
    Store<EventKrsUserPointTotal>().Update(body.event_krs_user_point_total);
    Store<UserBattleStatus>().Update(body.user_battle_status);
    Store<EventKrsUserBattleSpecialdate>().Update(body.event_krs_user_battle_specialdate, false);
    Store<EventRankingMyself>().Update(body.event_ranking_myself);
}

// The stores of the special date's end without the battle status.
void EventKrsBattleSpecialdateSkipRequest::OnYarboReceiveData()
{
    const EventKrsBattleSpecialdateSkipResponseData& body = GetResultBody();
    Store<EventKrsUserStatus>().Update(body.event_krs_user_status);
    Store<EventKrsUserMember>().Update(body.event_krs_user_member, false);
    Store<EventKrsUserPointMember>().Update(body.event_krs_user_point_member, false);
    Store<EventKrsUserPointTotal>().Update(body.event_krs_user_point_total);
    Store<EventKrsUserBattleSpecialdate>().Update(body.event_krs_user_battle_specialdate, false);
    Store<EventRankingMyself>().Update(body.event_ranking_myself);
}

// Giving up writes the least of the special date handlers: members and battle status. Event
// status, points, special date rows and ranking keep what they had.
void EventKrsBattleSpecialdateRetireRequest::OnYarboReceiveData()
{
    const EventKrsBattleSpecialdateRetireResponseData& body = GetResultBody();
    Store<EventKrsUserMember>().Update(body.event_krs_user_member, false);
    Store<UserBattleStatus>().Update(body.user_battle_status);
}
