#pragma once

#include "api/userdata/EventKrsUserBattle.h"
#include "api/userdata/EventKrsUserDuoChance.h"
#include "api/userdata/EventKrsUserEmotion.h"
#include "api/userdata/EventKrsUserMember.h"
#include "api/userdata/EventKrsUserRelationship.h"

namespace server
{
class Call;

/// How far the player has come with the members of a boyfriend ranking event.
struct Courtship : Record
{
    static constexpr const char* Name = "courtship";

    std::vector<EventKrsUserMemberModel> event_krs_user_member;
    std::vector<EventKrsUserBattleModel> event_krs_user_battle_quest;
    std::vector<EventKrsUserBattleModel> event_krs_user_battle_date;
    std::vector<EventKrsUserBattleModel> event_krs_user_battle_specialdate;
    std::vector<EventKrsUserDuoChanceModel> event_krs_user_duo_chance;
    // The game takes those of an answer for what has just changed, so handlers pick them.
    std::vector<EventKrsUserEmotionModel> emotions;
    std::vector<EventKrsUserRelationshipModel> relationships;
    int battleDay = 0; // on which the last battle began
    FIELDS(Record, event_krs_user_member, event_krs_user_battle_quest, event_krs_user_battle_date,
           event_krs_user_battle_specialdate, event_krs_user_duo_chance, emotions, relationships, battleDay)
};

namespace eventKrs
{
int ConstantOf(int eventId, std::string_view name);
/// The id of the schedule's present day; 0 when there is none.
int Today(int eventId);
EventKrsUserRelationshipModel& RelationshipOf(Call& call, int eventId, int memberId, int day);
/// Gives the rewards of each level that is passed. A lower one changes nothing.
void RaiseRelationship(Call& call, int eventId, int memberId, int day, int relationshipId);
/// A full heart takes no more. Gives the rewards on the way, and raises the relationship by the full hearts.
const EventKrsUserEmotionModel& AddEmotion(Call& call, int eventId, int memberId, int day, int emotionId, int points);
} // namespace eventKrs
} // namespace server
