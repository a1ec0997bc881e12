/*
 * Declares the start, end and skip calls of a mes event battle. A start returns the support card,
 * the battle status and three lists of challenge progress; an end returns the battle, challenges,
 * points and result along with the status. A skip stands in for both calls and returns what an end
 * does, apart from the status. The handlers store the event models, while event_battle_result
 * stays in the response body for the caller.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/endpoints/EventBattlePostData.h"
#include "api/userdata/EventBattleResultModel.h"
#include "api/userdata/EventMesUserBattle.h"
#include "api/userdata/EventMesUserChallenge.h"
#include "api/userdata/EventMesUserPoint.h"
#include "api/userdata/SupportCardModel.h"
#include "api/userdata/UserBattleStatus.h"
#include "api/userdata/UserChallengeAchieveKindModels.h"

struct EventMesBattleStartResponseData : BaseYarboResponse
{
    /* Not stored by the handler, so code that needs the card has to take it from the result body. */
    SupportCardModel support_card;
    UserBattleStatusModel user_battle_status;
    /* These three lists are plain vectors, not Rows, and the start handler passes none of them to
       a store. */
    std::vector<UserChallengeAchieveCommonModel> user_challenge_achieve_common;
    std::vector<UserChallengeAchieveDailyModel> user_challenge_achieve_daily;
    std::vector<UserChallengeAchieveBeginnerModel> user_challenge_achieve_beginner;
    FIELDS(BaseYarboResponse, support_card, user_battle_status, user_challenge_achieve_common,
           user_challenge_achieve_daily, user_challenge_achieve_beginner)
};

class EventMesBattleStartRequest
    : public BaseYarboStandardRequest<"api/event/mes/battle/start", EventBattleStartPostData,
                                      EventMesBattleStartResponseData>
{
    void OnYarboReceiveData() override;
};

struct EventMesBattleEndResponseData : BaseYarboResponse
{
    EventMesUserBattleModel event_mes_user_battle;
    Rows<EventMesUserChallengeModel> event_mes_user_challenge;
    EventMesUserPointModel event_mes_user_point;
    /* Returned at both start and end, so the stored status can follow the battle from one to the
       other. */
    UserBattleStatusModel user_battle_status;
    EventBattleResultModel event_battle_result;
    FIELDS(BaseYarboResponse, event_mes_user_battle, event_mes_user_challenge, event_mes_user_point, user_battle_status,
           event_battle_result)
};

class EventMesBattleEndRequest
    : public BaseYarboStandardRequest<"api/event/mes/battle/end", EventBattleEndPostData, EventMesBattleEndResponseData>
{
    void OnYarboReceiveData() override;
};

struct EventMesBattleSkipResponseData : BaseYarboResponse
{
    EventMesUserBattleModel event_mes_user_battle;
    Rows<EventMesUserChallengeModel> event_mes_user_challenge;
    EventMesUserPointModel event_mes_user_point;
    /* The krs battles return the same result type, so code that shows a result can serve both
       events. */
    EventBattleResultModel event_battle_result;
    FIELDS(BaseYarboResponse, event_mes_user_battle, event_mes_user_challenge, event_mes_user_point,
           event_battle_result)
};

class EventMesBattleSkipRequest : public BaseYarboStandardRequest<"api/event/mes/battle/skip", EventBattleSkipPostData,
                                                                  EventMesBattleSkipResponseData>
{
    void OnYarboReceiveData() override;
};
