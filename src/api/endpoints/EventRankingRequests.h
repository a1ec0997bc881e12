/*
 * Asks for the rankings of the krs, mes and smr events, each in two ways: around the player
 * (myself) or for a given range. All these requests bring back EventRankingResponse, which lets
 * their handlers share one way of storing it. What they post differs: krs and mes use the same two
 * bodies with a rankingType, while smr sends none.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/endpoints/EventPostData.h"
#include "api/userdata/EventRankingMyself.h"
#include "api/userdata/EventRankingUser.h"

/// Some lines of the ranking and the player's own place.
struct EventRankingResponse : BaseYarboResponse
{
    Rows<EventRankingUserModel> event_ranking_user;
    EventRankingMyselfModel event_ranking_myself;
    FIELDS(BaseYarboResponse, event_ranking_user, event_ranking_myself)
};

struct EventRankingMyselfPostData : BaseYarboPostBody
{
    int eventId = 0;
    int rankingType = 0;
    FIELDS(BaseYarboPostBody, eventId, rankingType)
};

// Besides the event, a krs or mes range is told by a ranking id, a member id and a type; those
// left unset go out as 0.
struct EventRankingRangePostData : BaseYarboPostBody
{
    int eventId = 0;
    int rankingId = 0;
    int memberId = 0;
    int rankingType = 0;
    FIELDS(BaseYarboPostBody, eventId, rankingId, memberId, rankingType)
};

class EventKrsRankingMySelfRequest
    : public BaseYarboStandardRequest<"api/event/krs/ranking/myself", EventRankingMyselfPostData, EventRankingResponse>
{
    void OnYarboReceiveData() override;
};

class EventKrsRankingRangeRequest
    : public BaseYarboStandardRequest<"api/event/krs/ranking/range", EventRankingRangePostData, EventRankingResponse>
{
    void OnYarboReceiveData() override;
};

class EventMesRankingMySelfRequest
    : public BaseYarboStandardRequest<"api/event/mes/ranking/myself", EventRankingMyselfPostData, EventRankingResponse>
{
    void OnYarboReceiveData() override;
};

class EventMesRankingRangeRequest
    : public BaseYarboStandardRequest<"api/event/mes/ranking/range", EventRankingRangePostData, EventRankingResponse>
{
    void OnYarboReceiveData() override;
};

// Posts the event id alone, so unlike its krs and mes counterparts it cannot ask for one type of
// ranking.
class EventSmrRankingMySelfRequest
    : public BaseYarboStandardRequest<"api/event/smr/ranking/myself", EventPostData, EventRankingResponse>
{
    void OnYarboReceiveData() override;
};

// The smr form of the range body, without memberId and rankingType.
struct EventSmrRankingRangePostData : BaseYarboPostBody
{
    int eventId = 0;
    int rankingId = 0;
    FIELDS(BaseYarboPostBody, eventId, rankingId)
};

class EventSmrRankingRangeRequest
    : public BaseYarboStandardRequest<"api/event/smr/ranking/range", EventSmrRankingRangePostData, EventRankingResponse>
{
    void OnYarboReceiveData() override;
};
