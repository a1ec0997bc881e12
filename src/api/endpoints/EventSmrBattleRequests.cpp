/*
 * Copies the answers of the smr battle requests into the user data stores, one Update for each
 * part that has a store. Lane battles write EventSmrUserBattleLane, flash battles
 * EventSmrUserBattleFlash, and both kinds share the point, status and battle status stores. The
 * battle result, occurBattleFlash and the support card are not stored here, so they have to be
 * read from the answer.
 */
#include "api/endpoints/EventSmrBattleRequests.h"

void EventSmrBattleStartRequest::OnYarboReceiveData()
{
    const EventSmrBattleStartResponseData& body = GetResultBody();
    Store<EventSmrUserBattleLane>().Update(body.event_smr_user_battle_lane);
    Store<UserBattleStatus>().Update(body.user_battle_status);
}

void EventSmrBattleEndRequest::OnYarboReceiveData()
{
    const EventSmrBattleEndResponseData& body = GetResultBody();
    Store<EventSmrUserBattleLane>().Update(body.event_smr_user_battle_lane);
    Store<EventSmrUserPoint>().Update(body.event_smr_user_point);
    // The answer holds a single story, and MakeRow turns it into the form that this store's Update
    // takes.
    Store<EventUserStory>().Update(MakeRow(body.event_user_story));
    Store<UserBattleStatus>().Update(body.user_battle_status);
    Store<EventSmrUserStatus>().Update(body.event_smr_user_status);
}

// Does the same as the end of a lane battle except for UserBattleStatus, which a skip leaves as it
// was.
void EventSmrBattleSkipRequest::OnYarboReceiveData()
{
    const EventSmrBattleSkipResponseData& body = GetResultBody();
    Store<EventSmrUserBattleLane>().Update(body.event_smr_user_battle_lane);
    Store<EventSmrUserPoint>().Update(body.event_smr_user_point);
    Store<EventUserStory>().Update(MakeRow(body.event_user_story));
    Store<EventSmrUserStatus>().Update(body.event_smr_user_status);
}

void EventSmrBattleFlashStartRequest::OnYarboReceiveData()
{
    const EventSmrBattleFlashStartResponseData& body = GetResultBody();
    Store<EventSmrUserBattleFlash>().Update(body.event_smr_user_battle_flash);
    Store<UserBattleStatus>().Update(body.user_battle_status);
}

// Also renews the reward counts, which a lane battle does not have; in turn no story and no
// EventSmrUserStatus is touched.
void EventSmrBattleFlashEndRequest::OnYarboReceiveData()
{
    const EventSmrBattleFlashEndResponseData& body = GetResultBody();
    Store<EventSmrUserBattleFlash>().Update(body.event_smr_user_battle_flash);
    Store<EventSmrUserBattleFlashRewardCount>().Update(body.event_smr_user_battle_flash_reward_count);
    Store<EventSmrUserPoint>().Update(body.event_smr_user_point);
    Store<UserBattleStatus>().Update(body.user_battle_status);
}

// Like the flash end, but UserBattleStatus keeps what it held.
void EventSmrBattleFlashSkipRequest::OnYarboReceiveData()
{
    const EventSmrBattleFlashSkipResponseData& body = GetResultBody();
    Store<EventSmrUserBattleFlash>().Update(body.event_smr_user_battle_flash);
    Store<EventSmrUserBattleFlashRewardCount>().Update(body.event_smr_user_battle_flash_reward_count);
    Store<EventSmrUserPoint>().Update(body.event_smr_user_point);
}

// Writes the two statuses only: the flash rows, reward counts and points in the stores stay as
// they were before the battle was given up.
void EventSmrBattleFlashRetireRequest::OnYarboReceiveData()
{
    const EventSmrBattleFlashRetireResponse& body = GetResultBody();
    Store<EventSmrUserStatus>().Update(body.event_smr_user_status);
    Store<UserBattleStatus>().Update(body.user_battle_status);
}
