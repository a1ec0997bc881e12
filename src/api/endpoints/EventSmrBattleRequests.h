/*
 * Bodies and requests for the battles of the smr event, which come in two kinds: lane battles
 * under battle/ and flash battles under battle_flash/. Either kind is started and ended, or
 * skipped, and a flash battle can also be retired. The lane requests post the EventBattle bodies,
 * the flash requests the EventMember ones, and retire posts the event id alone. An answer brings
 * the user data to store and, for an end or a skip, the result of the battle.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/endpoints/EventBattlePostData.h"
#include "api/endpoints/EventPostData.h"
#include "api/userdata/EventBattleResultModel.h"
#include "api/userdata/EventSmrUserBattleFlash.h"
#include "api/userdata/EventSmrUserBattleFlashRewardCount.h"
#include "api/userdata/EventSmrUserBattleLane.h"
#include "api/userdata/EventSmrUserPoint.h"
#include "api/userdata/EventSmrUserStatus.h"
#include "api/userdata/EventUserStory.h"
#include "api/userdata/SupportCardModel.h"
#include "api/userdata/UserBattleStatus.h"

/* A start brings no points, story or result; those come with the end. */
struct EventSmrBattleStartResponseData : BaseYarboResponse
{
    Rows<EventSmrUserBattleLaneModel> event_smr_user_battle_lane;
    UserBattleStatusModel user_battle_status;
    FIELDS(BaseYarboResponse, event_smr_user_battle_lane, user_battle_status)
};

class EventSmrBattleStartRequest
    : public BaseYarboStandardRequest<"api/event/smr/battle/start", EventBattleStartPostData,
                                      EventSmrBattleStartResponseData>
{
    void OnYarboReceiveData() override;
};

/* The fullest of the battle answers. event_battle_result and occurBattleFlash go into no store, so
   whoever ends the battle has to read them here. */
struct EventSmrBattleEndResponseData : BaseYarboResponse
{
    Rows<EventSmrUserBattleLaneModel> event_smr_user_battle_lane;
    EventSmrUserPointModel event_smr_user_point;
    EventUserStoryModel event_user_story;
    UserBattleStatusModel user_battle_status;
    EventBattleResultModel event_battle_result;
    EventSmrUserStatusModel event_smr_user_status;
    /* False unless the answer sets it. A skipped lane battle has the same flag, so both ways of
       finishing have to look at it. */
    bool occurBattleFlash = false;
    FIELDS(BaseYarboResponse, event_smr_user_battle_lane, event_smr_user_point, event_user_story, user_battle_status,
           event_battle_result, event_smr_user_status, occurBattleFlash)
};

class EventSmrBattleEndRequest
    : public BaseYarboStandardRequest<"api/event/smr/battle/end", EventBattleEndPostData, EventSmrBattleEndResponseData>
{
    void OnYarboReceiveData() override;
};

/* The end answer without user_battle_status. The rest is the same, so code that shows the outcome
   of a lane battle finds the same parts after an end and after a skip. */
struct EventSmrBattleSkipResponseData : BaseYarboResponse
{
    Rows<EventSmrUserBattleLaneModel> event_smr_user_battle_lane;
    EventSmrUserPointModel event_smr_user_point;
    EventUserStoryModel event_user_story;
    EventBattleResultModel event_battle_result;
    EventSmrUserStatusModel event_smr_user_status;
    bool occurBattleFlash = false;
    FIELDS(BaseYarboResponse, event_smr_user_battle_lane, event_smr_user_point, event_user_story, event_battle_result,
           event_smr_user_status, occurBattleFlash)
};

class EventSmrBattleSkipRequest : public BaseYarboStandardRequest<"api/event/smr/battle/skip", EventBattleSkipPostData,
                                                                  EventSmrBattleSkipResponseData>
{
    void OnYarboReceiveData() override;
};

/* The flash counterpart of the lane start: flash rows stand in place of the lanes, and a support
   card comes along. */
struct EventSmrBattleFlashStartResponseData : BaseYarboResponse
{
    Rows<EventSmrUserBattleFlashModel> event_smr_user_battle_flash;
    UserBattleStatusModel user_battle_status;
    /* The handler puts it into no store, so it is lost with the answer unless the caller takes it. */
    SupportCardModel support_card;
    FIELDS(BaseYarboResponse, event_smr_user_battle_flash, user_battle_status, support_card)
};

/* Posts EventMemberBattleStartPostData, where the lane start posts EventBattleStartPostData; the
   two kinds of battle do not share their post bodies. */
class EventSmrBattleFlashStartRequest
    : public BaseYarboStandardRequest<"api/event/smr/battle_flash/start", EventMemberBattleStartPostData,
                                      EventSmrBattleFlashStartResponseData>
{
    void OnYarboReceiveData() override;
};

/* Unlike the end of a lane battle it brings no story, no event_smr_user_status and no
   occurBattleFlash, but it does bring the reward counts. */
struct EventSmrBattleFlashEndResponseData : BaseYarboResponse
{
    Rows<EventSmrUserBattleFlashModel> event_smr_user_battle_flash;
    Rows<EventSmrUserBattleFlashRewardCountModel> event_smr_user_battle_flash_reward_count;
    EventSmrUserPointModel event_smr_user_point;
    UserBattleStatusModel user_battle_status;
    EventBattleResultModel event_battle_result;
    FIELDS(BaseYarboResponse, event_smr_user_battle_flash, event_smr_user_battle_flash_reward_count,
           event_smr_user_point, user_battle_status, event_battle_result)
};

class EventSmrBattleFlashEndRequest
    : public BaseYarboStandardRequest<"api/event/smr/battle_flash/end", EventMemberBattleEndPostData,
                                      EventSmrBattleFlashEndResponseData>
{
    void OnYarboReceiveData() override;
};

/* The flash end answer without user_battle_status, just as the lane skip differs from the lane
   end. */
struct EventSmrBattleFlashSkipResponseData : BaseYarboResponse
{
    Rows<EventSmrUserBattleFlashModel> event_smr_user_battle_flash;
    Rows<EventSmrUserBattleFlashRewardCountModel> event_smr_user_battle_flash_reward_count;
    EventSmrUserPointModel event_smr_user_point;
    EventBattleResultModel event_battle_result;
    FIELDS(BaseYarboResponse, event_smr_user_battle_flash, event_smr_user_battle_flash_reward_count,
           event_smr_user_point, event_battle_result)
};

class EventSmrBattleFlashSkipRequest
    : public BaseYarboStandardRequest<"api/event/smr/battle_flash/skip", EventMemberBattleSkipPostData,
                                      EventSmrBattleFlashSkipResponseData>
{
    void OnYarboReceiveData() override;
};

/* Has no points, reward counts or result, since a battle that is given up yields none here. */
struct EventSmrBattleFlashRetireResponse : BaseYarboResponse
{
    EventSmrUserStatusModel event_smr_user_status;
    UserBattleStatusModel user_battle_status;
    FIELDS(BaseYarboResponse, event_smr_user_status, user_battle_status)
};

/* The body names neither a battle nor a member, so the caller cannot choose which flash battle is
   given up. */
class EventSmrBattleFlashRetireRequest
    : public BaseYarboStandardRequest<"api/event/smr/battle_flash/retire", EventPostData,
                                      EventSmrBattleFlashRetireResponse>
{
    void OnYarboReceiveData() override;
};
