/*
 * Moves the krs event's response bodies into the stores that hold the player's state.
 * EventKrsUserInfoRequest refreshes all of the stores used here but the promotion status, while
 * the other handlers touch just the few that their response covers. Lists are passed with a flag
 * of true, single models without one. Story ids are not stored, so a caller has to read them from
 * the result body.
 */
#include "api/endpoints/EventKrsRequests.h"

void EventKrsUserCheckRequest::OnYarboReceiveData()
{
    const EventKrsUserCheckResponseData& body = GetResultBody();
    Store<EventKrsUserStatus>().Update(body.event_krs_user_status);
    Store<EventRankingMyself>().Update(body.event_ranking_myself);
    // EventKrsUserInfoRequest updates the same store with the same flag, so keep the two in step.
    Store<EventKrsUserMember>().Update(body.event_krs_user_member, true);
}

void EventKrsUserInfoRequest::OnYarboReceiveData()
{
    const EventKrsUserInfoResponseData& body = GetResultBody();
    Store<EventKrsUserPointMember>().Update(body.event_krs_user_point_member, true);
    Store<EventKrsUserPointTotal>().Update(body.event_krs_user_point_total);
    Store<EventKrsUserStatus>().Update(body.event_krs_user_status);
    Store<EventKrsUserMember>().Update(body.event_krs_user_member, true);
    Store<EventKrsUserBattleQuest>().Update(body.event_krs_user_battle_quest, true);
    Store<EventKrsUserBattleDate>().Update(body.event_krs_user_battle_date, true);
    Store<EventKrsUserBattleSpecialdate>().Update(body.event_krs_user_battle_specialdate, true);
    Store<EventKrsUserEmotion>().Update(body.event_krs_user_emotion, true);
    Store<EventKrsUserRelationship>().Update(body.event_krs_user_relationship, true);
    Store<EventKrsUserDuoChance>().Update(body.event_krs_user_duo_chance, true);
    Store<EventRankingMyself>().Update(body.event_ranking_myself);
    Store<EventKrsBorderRanking>().Update(body.event_krs_border_ranking);
    Store<EventMiscWinner>().Update(body.event_misc_winner);
    // The store takes rows, so MakeRow first wraps the single photo model; the draw handler does
    // the same.
    Store<EventUserCollectionInfo>().Update(MakeRow(body.event_user_collection_photo));
    // Assigned directly, with no Update call, so each info response overwrites the previous value,
    // even with an empty one.
    Store<EventKrsData>().deliveryUrl = body.deliveryUrl;
}

void EventKrsMemberChoiceRequest::OnYarboReceiveData()
{
    const EventKrsMemberChoiceResponseData& body = GetResultBody();
    Store<EventKrsUserStatus>().Update(body.event_krs_user_status);
    Store<EventRankingMyself>().Update(body.event_ranking_myself);
}

void EventKrsMemberDestinyChoiceRequest::OnYarboReceiveData()
{
    const EventKrsMemberDestinyChoiceResponseData& body = GetResultBody();
    Store<EventKrsUserStatus>().Update(body.event_krs_user_status);
    Store<EventRankingMyself>().Update(body.event_ranking_myself);
}

void EventKrsResultConfirmRequest::OnYarboReceiveData()
{
    Store<EventKrsUserStatus>().Update(GetResultBody().event_krs_user_status);
}

void EventKrsCollectionphotoDrawRequest::OnYarboReceiveData()
{
    // The drawn ids in reward_collection_id are not stored, so whoever shows them must take them
    // from the result body.
    Store<EventUserCollectionInfo>().Update(MakeRow(GetResultBody().event_user_collection_photo));
}

void EventKrsPromotionInfoRequest::OnYarboReceiveData()
{
    Store<EventKrsUserPromotionStatus>().Update(GetResultBody().event_krs_user_promotion_status);
}

void EventKrsPromotionAnswerRequest::OnYarboReceiveData()
{
    Store<EventKrsUserPromotionStatus>().Update(GetResultBody().event_krs_user_promotion_status);
}
