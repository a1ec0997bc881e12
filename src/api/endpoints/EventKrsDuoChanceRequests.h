/*
 * Declares the start, progress and history calls for a duo chance of the krs event. Start and
 * progress name a schedule along with the event and member, whereas history posts the shared
 * EventMemberPostData. Start and history return duo chance rows alone, and progress, the step that
 * submits a choice, returns relationship rows as well.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/endpoints/EventPostData.h"
#include "api/userdata/EventKrsUserDuoChance.h"
#include "api/userdata/EventKrsUserRelationship.h"

/* Serves both start and history, so a field added here appears in both responses. */
struct EventKrsDuoChanceResponseData : BaseYarboResponse
{
    Rows<EventKrsUserDuoChanceModel> event_krs_user_duo_chance;
    FIELDS(BaseYarboResponse, event_krs_user_duo_chance)
};

struct EventKrsDuoChanceStartPostData : BaseYarboPostBody
{
    int eventId = 0;
    int memberId = 0;
    int scheduleId = 0;
    FIELDS(BaseYarboPostBody, eventId, memberId, scheduleId)
};

class EventKrsDuoChanceStartRequest
    : public BaseYarboStandardRequest<"api/event/krs/duo/chance/start", EventKrsDuoChanceStartPostData,
                                      EventKrsDuoChanceResponseData>
{
    void OnYarboReceiveData() override;
};

struct EventKrsDuoChanceProgressPostData : BaseYarboPostBody
{
    int eventId = 0;
    int memberId = 0;
    int scheduleId = 0;
    /* Sets this body apart from the start body, whose three ids it repeats in the same order. */
    int choiceEffectId = 0;
    FIELDS(BaseYarboPostBody, eventId, memberId, scheduleId, choiceEffectId)
};

struct EventKrsDuoChanceProgressResponseData : BaseYarboResponse
{
    Rows<EventKrsUserDuoChanceModel> event_krs_user_duo_chance;
    /* Lets the handler refresh relationships at once, without another EventKrsUserInfoRequest. */
    Rows<EventKrsUserRelationshipModel> event_krs_user_relationship;
    FIELDS(BaseYarboResponse, event_krs_user_duo_chance, event_krs_user_relationship)
};

class EventKrsDuoChanceProgressRequest
    : public BaseYarboStandardRequest<"api/event/krs/duo/chance/progress", EventKrsDuoChanceProgressPostData,
                                      EventKrsDuoChanceProgressResponseData>
{
    void OnYarboReceiveData() override;
};

class EventKrsDuoChanceHistoryRequest
    : public BaseYarboStandardRequest<"api/event/krs/duo/chance/history", EventMemberPostData,
                                      EventKrsDuoChanceResponseData>
{
    void OnYarboReceiveData() override;
};
