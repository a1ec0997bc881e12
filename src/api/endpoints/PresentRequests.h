/*
 * Declares the requests of the present box: what waits, what was received, and the taking out. The
 * list writes its rows to the store and the taking lowers the badge, but the history has no hook
 * and so leaves the stored list alone.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/userdata/UserPresent.h"

struct UserPresentListPostData : BaseYarboPostBody
{
    int sort = 0; // a PresentSortType
    FIELDS(BaseYarboPostBody, sort)
};

// Shared by the waiting list and the history, so the rows alone do not tell which of the two they
// came from.
struct UserPresentListResponseData : BaseYarboResponse
{
    Rows<UserPresentModel> user_present;
    FIELDS(BaseYarboResponse, user_present)
};

/// The presents that wait.
class UserPresentListRequest
    : public BaseYarboStandardRequest<"api/present/list", UserPresentListPostData, UserPresentListResponseData>
{
    void OnYarboReceiveData() override;
};

/// The presents that were received.
class UserPresentHistoryRequest
    : public BaseYarboStandardRequest<"api/present/history", BaseYarboPostBody, UserPresentListResponseData>
{
};

struct UserPresentReceivePostData : BaseYarboPostBody
{
    // Several presents can be taken with one request.
    std::vector<std::string> ids;
    FIELDS(BaseYarboPostBody, ids)
};

// An object nested in the receive answer, hence a Record and not an answer of its own.
struct ExtraModel : Record
{
    // Ids are strings here, as in the posted list.
    std::vector<std::string> not_received_ids;
    FIELDS(Record, not_received_ids)
};

struct UserPresentReceiveResponseData : BaseYarboResponse
{
    ExtraModel extra;
    FIELDS(BaseYarboResponse, extra)
};

/// Takes presents out of the box; `reward` in the answer says what they were.
class UserPresentReceiveRequest
    : public BaseYarboStandardRequest<"api/present/receive", UserPresentReceivePostData, UserPresentReceiveResponseData>
{
    void OnYarboReceiveData() override;
};
