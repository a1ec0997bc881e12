/*
 * Post bodies shared by event requests: one with the event id alone, one with a member id besides.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"

// What several requests of events send.

struct EventPostData : BaseYarboPostBody
{
    int eventId = 0;
    FIELDS(BaseYarboPostBody, eventId)
};

struct EventMemberPostData : BaseYarboPostBody
{
    int eventId = 0;
    int memberId = 0;
    FIELDS(BaseYarboPostBody, eventId, memberId)
};
