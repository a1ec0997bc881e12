/*
 * Declares the mes event's calls outside battle and story: the first check, the full load, the
 * lane choice and the receipt of challenge rewards. The check returns status, ranking, one story
 * record and two story ids; the info call brings battle, story process, choice history, challenges
 * and points, with status and ranking again. A lane choice or a receipt returns a smaller part of
 * that state, and the handlers pass it to the same stores.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/endpoints/EventPostData.h"
#include "api/userdata/EventMesUserBattle.h"
#include "api/userdata/EventMesUserChallenge.h"
#include "api/userdata/EventMesUserPoint.h"
#include "api/userdata/EventMesUserStatus.h"
#include "api/userdata/EventMesUserStoryChoiceHistory.h"
#include "api/userdata/EventMesUserStoryProcess.h"
#include "api/userdata/EventRankingMyself.h"
#include "api/userdata/EventUserStory.h"

struct EventMesUserCheckResponseData : BaseYarboResponse
{
    EventMesUserStatusModel event_mes_user_status;
    EventUserStoryModel event_user_story;
    // Neither story id reaches a store, so the caller must read both from the check response. The
    // krs event returns its prologue id from the member choice instead, and its epilogue id from
    // the result confirmation.
    int prologueStoryId = 0;
    int epilougeStoryId = 0;
    EventRankingMyselfModel event_ranking_myself;
    FIELDS(BaseYarboResponse, event_mes_user_status, event_user_story, prologueStoryId, epilougeStoryId,
           event_ranking_myself)
};

/// The first request when the event opens.
class EventMesUserCheckRequest
    : public BaseYarboStandardRequest<"api/event/mes/user/check", EventPostData, EventMesUserCheckResponseData>
{
    void OnYarboReceiveData() override;
};

// Holds no event_user_story: that record comes with the check and the story calls, so loading the
// info alone does not refresh it.
struct EventMesUserInfoResponse : BaseYarboResponse
{
    EventMesUserBattleModel event_mes_user_battle;
    EventMesUserStoryProcessModel event_mes_user_story_process;
    Rows<EventMesUserStoryChoiceHistoryModel> event_mes_user_story_choice_history;
    Rows<EventMesUserChallengeModel> event_mes_user_challenge;
    EventMesUserPointModel event_mes_user_point;
    EventMesUserStatusModel event_mes_user_status;
    EventRankingMyselfModel event_ranking_myself;
    FIELDS(BaseYarboResponse, event_mes_user_battle, event_mes_user_story_process, event_mes_user_story_choice_history,
           event_mes_user_challenge, event_mes_user_point, event_mes_user_status, event_ranking_myself)
};

/// All that the player has done in the event.
class EventMesUserInfoRequest
    : public BaseYarboStandardRequest<"api/event/mes/user/info", EventPostData, EventMesUserInfoResponse>
{
    void OnYarboReceiveData() override;
};

struct EventMesLaneChoicePostData : BaseYarboPostBody
{
    int eventId = 0;
    int laneId = 0;
    FIELDS(BaseYarboPostBody, eventId, laneId)
};

// Both parts are also in the info response, so a lane choice refreshes them without a full reload.
struct EventMesLaneChoiceResponseData : BaseYarboResponse
{
    EventMesUserStoryProcessModel event_mes_user_story_process;
    EventMesUserStatusModel event_mes_user_status;
    FIELDS(BaseYarboResponse, event_mes_user_story_process, event_mes_user_status)
};

class EventMesLaneChoiceRequest
    : public BaseYarboStandardRequest<"api/event/mes/lane/choice", EventMesLaneChoicePostData,
                                      EventMesLaneChoiceResponseData>
{
    void OnYarboReceiveData() override;
};

struct EventMesChallengeReceivePost : BaseYarboPostBody
{
    int eventId = 0;
    int termId = 0;
    // One call can cover several challenges of a single term, for example termId 2 with
    // challengeIds 5, 6 and 8.
    std::vector<int> challengeIds;
    FIELDS(BaseYarboPostBody, eventId, termId, challengeIds)
};

struct EventMesChallengeReceiveResponse : BaseYarboResponse
{
    Rows<EventMesUserChallengeModel> event_mes_user_challenge;
    FIELDS(BaseYarboResponse, event_mes_user_challenge)
};

/// Receives rewards for the points of a term.
class EventMesChallengeReceiveRequest
    : public BaseYarboStandardRequest<"api/event/mes/challenge/receive", EventMesChallengeReceivePost,
                                      EventMesChallengeReceiveResponse>
{
    void OnYarboReceiveData() override;
};
