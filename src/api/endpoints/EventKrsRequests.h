/*
 * Declares the krs event's calls outside battle: checking in, loading the full state, choosing a
 * member, confirming the result, drawing photos, answering a promotion and reporting a read story.
 * A request class ties a path to a post body and a response body, and all but the story report
 * override OnYarboReceiveData to store what came back. The user check runs first and returns
 * status, members and ranking; the user info call brings the wider state, which later responses
 * update piece by piece. Story ids and drawn photo ids stay in the response body.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/endpoints/EventPostData.h"
#include "api/userdata/ConsumeItemModel.h"
#include "api/userdata/EventKrsBorderRanking.h"
#include "api/userdata/EventKrsData.h"
#include "api/userdata/EventKrsUserBattle.h"
#include "api/userdata/EventKrsUserDuoChance.h"
#include "api/userdata/EventKrsUserEmotion.h"
#include "api/userdata/EventKrsUserMember.h"
#include "api/userdata/EventKrsUserPointMember.h"
#include "api/userdata/EventKrsUserPointTotal.h"
#include "api/userdata/EventKrsUserPromotionStatus.h"
#include "api/userdata/EventKrsUserRelationship.h"
#include "api/userdata/EventKrsUserStatus.h"
#include "api/userdata/EventMiscWinner.h"
#include "api/userdata/EventRankingMyself.h"
#include "api/userdata/EventUserCollectionInfo.h"

struct EventKrsUserCheckPostData : BaseYarboPostBody
{
    int eventId = 0;
    // Travels with the check, so reporting it takes no separate call. It stays false unless the
    // caller sets it.
    bool isReadEpilogue = false;
    FIELDS(BaseYarboPostBody, eventId, isReadEpilogue)
};

// A subset of the info response: these three models appear there too, so both calls refresh the
// same stores.
struct EventKrsUserCheckResponseData : BaseYarboResponse
{
    EventKrsUserStatusModel event_krs_user_status;
    Rows<EventKrsUserMemberModel> event_krs_user_member;
    EventRankingMyselfModel event_ranking_myself;
    FIELDS(BaseYarboResponse, event_krs_user_status, event_krs_user_member, event_ranking_myself)
};

/// The first request when the event opens.
class EventKrsUserCheckRequest : public BaseYarboStandardRequest<"api/event/krs/user/check", EventKrsUserCheckPostData,
                                                                 EventKrsUserCheckResponseData>
{
    void OnYarboReceiveData() override;
};

// Members of type Rows hold lists, and the bare models hold a single record. The handler follows
// this split, passing a flag with the lists and none with the single records.
struct EventKrsUserInfoResponseData : BaseYarboResponse
{
    Rows<EventKrsUserPointMemberModel> event_krs_user_point_member;
    EventKrsUserPointTotalModel event_krs_user_point_total;
    EventKrsUserStatusModel event_krs_user_status;
    Rows<EventKrsUserMemberModel> event_krs_user_member;
    Rows<EventKrsUserBattleQuestModel> event_krs_user_battle_quest;
    Rows<EventKrsUserBattleDateModel> event_krs_user_battle_date;
    Rows<EventKrsUserBattleSpecialdateModel> event_krs_user_battle_specialdate;
    Rows<EventKrsUserEmotionModel> event_krs_user_emotion;
    Rows<EventKrsUserRelationshipModel> event_krs_user_relationship;
    Rows<EventKrsUserDuoChanceModel> event_krs_user_duo_chance;
    // A single model rather than Rows, which is why the handler wraps it with MakeRow before
    // storing it.
    EventUserCollectionPhotoModel event_user_collection_photo;
    EventRankingMyselfModel event_ranking_myself;
    EventKrsBorderRankingModel event_krs_border_ranking;
    EventMiscWinnerModel event_misc_winner;
    // The one plain value among the models; the handler copies it to EventKrsData.
    std::string deliveryUrl; // a page outside the game
    FIELDS(BaseYarboResponse, event_krs_user_point_member, event_krs_user_point_total, event_krs_user_status,
           event_krs_user_member, event_krs_user_battle_quest, event_krs_user_battle_date,
           event_krs_user_battle_specialdate, event_krs_user_emotion, event_krs_user_relationship,
           event_krs_user_duo_chance, event_user_collection_photo, event_ranking_myself, event_krs_border_ranking,
           event_misc_winner, deliveryUrl)
};

/// All that the player has done in the event.
class EventKrsUserInfoRequest
    : public BaseYarboStandardRequest<"api/event/krs/user/info", EventPostData, EventKrsUserInfoResponseData>
{
    void OnYarboReceiveData() override;
};

struct EventKrsMemberChoiceResponseData : BaseYarboResponse
{
    EventKrsUserStatusModel event_krs_user_status;
    // The handler stores the status and the ranking but not this id, so the caller reads it from
    // the response. It is 0 until a value is read in.
    int prologueStoryId = 0;
    EventRankingMyselfModel event_ranking_myself;
    FIELDS(BaseYarboResponse, event_krs_user_status, prologueStoryId, event_ranking_myself)
};

/// The member that the player courts.
class EventKrsMemberChoiceRequest : public BaseYarboStandardRequest<"api/event/krs/member/choice", EventMemberPostData,
                                                                    EventKrsMemberChoiceResponseData>
{
    void OnYarboReceiveData() override;
};

// Mirrors the member choice response but gives its story id another name, so the two cannot share
// a struct without changing a field name.
struct EventKrsMemberDestinyChoiceResponseData : BaseYarboResponse
{
    EventKrsUserStatusModel event_krs_user_status;
    int secondHalfPrologueStoryId = 0;
    EventRankingMyselfModel event_ranking_myself;
    FIELDS(BaseYarboResponse, event_krs_user_status, secondHalfPrologueStoryId, event_ranking_myself)
};

/// The same for the second half of the event.
class EventKrsMemberDestinyChoiceRequest
    : public BaseYarboStandardRequest<"api/event/krs/member/destinychoice", EventMemberPostData,
                                      EventKrsMemberDestinyChoiceResponseData>
{
    void OnYarboReceiveData() override;
};

// Returns no ranking, unlike the two choice responses, so confirming a result leaves the stored
// ranking as it was.
struct EventKrsResultConfirmRequestResponseData : BaseYarboResponse
{
    EventKrsUserStatusModel event_krs_user_status;
    int epilougeStoryId = 0;
    FIELDS(BaseYarboResponse, event_krs_user_status, epilougeStoryId)
};

class EventKrsResultConfirmRequest : public BaseYarboStandardRequest<"api/event/krs/result/confirm", EventPostData,
                                                                     EventKrsResultConfirmRequestResponseData>
{
    void OnYarboReceiveData() override;
};

struct EventKrsCollectionphotoDrawPostData : BaseYarboPostBody
{
    int eventId = 0;
    // The same item type that a quest skip sends in its body.
    ConsumeItemModel consumeItem;
    FIELDS(BaseYarboPostBody, eventId, consumeItem)
};

struct EventKrsCollectionphotoDrawResponseData : BaseYarboResponse
{
    EventUserCollectionPhotoModel event_user_collection_photo;
    std::vector<int> reward_collection_id; // the photos that were drawn
    FIELDS(BaseYarboResponse, event_user_collection_photo, reward_collection_id)
};

class EventKrsCollectionphotoDrawRequest
    : public BaseYarboStandardRequest<"api/event/krs/collectionphoto/draw", EventKrsCollectionphotoDrawPostData,
                                      EventKrsCollectionphotoDrawResponseData>
{
    void OnYarboReceiveData() override;
};

// Shared by the info and answer calls, so an answer brings back the promotion status at once and
// no second info call is needed to refresh it.
struct EventKrsPromotionResponseData : BaseYarboResponse
{
    EventKrsUserPromotionStatusModel event_krs_user_promotion_status;
    FIELDS(BaseYarboResponse, event_krs_user_promotion_status)
};

class EventKrsPromotionInfoRequest
    : public BaseYarboStandardRequest<"api/event/krs/promotion/info", EventPostData, EventKrsPromotionResponseData>
{
    void OnYarboReceiveData() override;
};

struct EventKrsPromotionAnswerPostData : BaseYarboPostBody
{
    int eventId = 0;
    // A string, so the caller decides how an answer is written; it starts empty.
    std::string answer;
    FIELDS(BaseYarboPostBody, eventId, answer)
};

class EventKrsPromotionAnswerRequest
    : public BaseYarboStandardRequest<"api/event/krs/promotion/answer", EventKrsPromotionAnswerPostData,
                                      EventKrsPromotionResponseData>
{
    void OnYarboReceiveData() override;
};

struct EventKrsStoryReadPostData : BaseYarboPostBody
{
    int eventId = 0;
    int storyId = 0;
    // An int and not a bool like isReadEpilogue, so it can hold values beyond 0 and 1.
    int skip = 0;
    int skipPosition = 0;
    // Sixty-four bits wide, so a value above 2147483647 still fits, which the int fields beside it
    // could not hold.
    std::int64_t playTime = 0;
    FIELDS(BaseYarboPostBody, eventId, storyId, skip, skipPosition, playTime)
};

// Needs no OnYarboReceiveData of its own: the response is the bare BaseYarboResponse, with no
// event models to store.
class EventKrsStoryReadRequest
    : public BaseYarboStandardRequest<"api/event/krs/story/read", EventKrsStoryReadPostData, BaseYarboResponse>
{
};
