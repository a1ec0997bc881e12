/*
 * Spreads the answers of the smr event's general requests over the user data stores. The check
 * fills the status, the player's place and the story; the info adds lanes, flash battles, points
 * and the memory rank. Later calls renew only the parts that they bring.
 */
#include "api/endpoints/EventSmrRequests.h"

// prologueStoryId and epilougeStoryId go into no store, so the caller reads them from the answer.
void EventSmrUserCheckRequest::OnYarboReceiveData()
{
    const EventSmrUserCheckResponseData& body = GetResultBody();
    Store<EventSmrUserStatus>().Update(body.event_smr_user_status);
    Store<EventRankingMyself>().Update(body.event_ranking_myself);
    Store<EventUserStory>().Update(MakeRow(body.event_user_story));
}

// Brings no story, so EventUserStory keeps what the check or a story read put there.
void EventSmrUserInfoRequest::OnYarboReceiveData()
{
    const EventSmrUserInfoResponseData& body = GetResultBody();
    Store<EventSmrUserBattleLane>().Update(body.event_smr_user_battle_lane);
    Store<EventSmrUserMemoryrank>().Update(body.event_smr_user_memoryrank);
    Store<EventSmrUserPoint>().Update(body.event_smr_user_point);
    Store<EventSmrUserStatus>().Update(body.event_smr_user_status);
    Store<EventRankingMyself>().Update(body.event_ranking_myself);
    Store<EventSmrUserBattleFlash>().Update(body.event_smr_user_battle_flash);
    Store<EventSmrUserBattleFlashRewardCount>().Update(body.event_smr_user_battle_flash_reward_count);
}

void EventMemoryRankRequest::OnYarboReceiveData()
{
    Store<EventSmrUserMemoryrank>().Update(GetResultBody().event_smr_user_memoryrank);
}

void EventSmrUserMemoryRankupRequest::OnYarboReceiveData()
{
    const EventSmrUserMemoryRankupResponseData& body = GetResultBody();
    Store<EventSmrUserMemoryrank>().Update(body.event_smr_user_memoryrank);
    Store<EventSmrUserStatus>().Update(body.event_smr_user_status);
    // The photo model goes to the EventUserCollectionInfo store as a single row;
    // reward_collection_id is left in the answer.
    Store<EventUserCollectionInfo>().Update(MakeRow(body.event_user_collection_photo));
}

void StoryEventSmrReadRequest::OnYarboReceiveData()
{
    Store<EventUserStory>().Update(MakeRow(GetResultBody().event_user_story));
}
