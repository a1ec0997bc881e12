/*
 * Declares the requests that edit a player's profile and the one that reads it. They come in two
 * groups: the ProfileEdit requests and the display member request have no hook of their own, while
 * the emblem update and the UserProfileEdit requests also publish the user's id on arrival. Name,
 * introduction and card exist in both groups under the same API path, so a change to one of these
 * paths concerns two classes.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/userdata/UserBoyfriend.h"

// What was edited comes back in `user`, which any answer may carry.

struct ProfileEditBirthdayPost : BaseYarboPostBody
{
    // Text and empty by default; no format is checked here.
    std::string birthday;
    FIELDS(BaseYarboPostBody, birthday)
};

class ProfileEditBirthdayRequest
    : public BaseYarboStandardRequest<"api/profile/edit/birthday", ProfileEditBirthdayPost, BaseYarboResponse>
{
};

struct ProfileEditCardPost : BaseYarboPostBody
{
    // A list of ids, unlike UserProfileCardPost, which sends its cards to the same path as one
    // string.
    std::vector<int> profileCardImageIds;
    FIELDS(BaseYarboPostBody, profileCardImageIds)
};

class ProfileEditCardRequest
    : public BaseYarboStandardRequest<"api/profile/edit/card", ProfileEditCardPost, BaseYarboResponse>
{
};

// Used by both introduction requests, so a field added here is posted by both.
struct ProfileEditIntroductionPost : BaseYarboPostBody
{
    std::string introduction;
    FIELDS(BaseYarboPostBody, introduction)
};

class ProfileEditIntroductionRequest
    : public BaseYarboStandardRequest<"api/profile/edit/introduction", ProfileEditIntroductionPost, BaseYarboResponse>
{
};

struct ProfileEditMemberPost : BaseYarboPostBody
{
    // A single member; the members on display are a list and have their own request.
    int favoriteMemberId = 0;
    FIELDS(BaseYarboPostBody, favoriteMemberId)
};

class ProfileEditMemberRequest
    : public BaseYarboStandardRequest<"api/profile/edit/favoritemember", ProfileEditMemberPost, BaseYarboResponse>
{
};

// Three parts of the name, without the whole `name` that UserProfileNamePost adds.
struct ProfileEditNamePost : BaseYarboPostBody
{
    std::string nickName;
    std::string firstName;
    std::string lastName;
    FIELDS(BaseYarboPostBody, nickName, firstName, lastName)
};

// Publishes nothing itself; use UserProfileEditNameRequest where listeners of updateSubject must
// hear of the change.
class ProfileEditNameRequest
    : public BaseYarboStandardRequest<"api/profile/edit/name", ProfileEditNamePost, BaseYarboResponse>
{
};

struct ProfileEditSupportCardPost : BaseYarboPostBody
{
    // A string, because it names the player's own copy of a card and not an integer id as the
    // image ids above are.
    std::string userCardId;
    FIELDS(BaseYarboPostBody, userCardId)
};

/// The card that others may borrow.
class ProfileEditSupportCardRequest
    : public BaseYarboStandardRequest<"api/profile/support/card/set", ProfileEditSupportCardPost, BaseYarboResponse>
{
};

struct UserMemberSelectPost : BaseYarboPostBody
{
    std::vector<int> displayMemberIds;
    FIELDS(BaseYarboPostBody, displayMemberIds)
};

// Sets the whole list of displayed members in one request, separately from the favourite member.
class UserMemberSelectRequest
    : public BaseYarboStandardRequest<"api/profile/edit/displaymember", UserMemberSelectPost, BaseYarboResponse>
{
};

struct EmblemUpdatePostData : BaseYarboPostBody
{
    // One string despite the plural name, so several ids must be joined before they are put here.
    std::string emblemIds;
    FIELDS(BaseYarboPostBody, emblemIds)
};

/// This and the edits below also tell UserProfile::updateSubject.
class EmblemUpdateRequest
    : public BaseYarboStandardRequest<"api/emblem/update", EmblemUpdatePostData, BaseYarboResponse>
{
    void OnYarboReceiveData() override;
};

// Posted to the same path as ProfileEditNamePost, with `name` as a fourth field beside the three
// parts.
struct UserProfileNamePost : BaseYarboPostBody
{
    std::string name;
    std::string nickName;
    std::string firstName;
    std::string lastName;
    FIELDS(BaseYarboPostBody, name, nickName, firstName, lastName)
};

class UserProfileEditNameRequest
    : public BaseYarboStandardRequest<"api/profile/edit/name", UserProfileNamePost, BaseYarboResponse>
{
    void OnYarboReceiveData() override;
};

// Differs from ProfileEditIntroductionRequest only in its hook, which announces the change.
class UserProfileEditIntroductionRequest
    : public BaseYarboStandardRequest<"api/profile/edit/introduction", ProfileEditIntroductionPost, BaseYarboResponse>
{
    void OnYarboReceiveData() override;
};

struct UserProfileCardPost : BaseYarboPostBody
{
    // Already a single string when it gets here; nothing in the request builds it from a list.
    std::string profileCards;
    FIELDS(BaseYarboPostBody, profileCards)
};

class UserProfileEditCardRequest
    : public BaseYarboStandardRequest<"api/profile/edit/card", UserProfileCardPost, BaseYarboResponse>
{
    void OnYarboReceiveData() override;
};

// Adds the boyfriend data to what any answer carries; the rest of the profile is not declared
// here.
struct UserProfileInfoResponse : BaseYarboResponse
{
    UserBoyfriendModel user_boyfriend;
    FIELDS(BaseYarboResponse, user_boyfriend)
};

/// A player's profile; set `playerId` for another player's.
class ProfileInfoRequest
    : public BaseYarboStandardRequest<"api/profile/info", BaseYarboPostBody, UserProfileInfoResponse>
{
};
