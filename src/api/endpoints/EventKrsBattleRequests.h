/*
 * Binds the quest, date and specialdate battles of the krs event to their server endpoints. A
 * request class gives BaseYarboStandardRequest its path, the post body it sends and the response
 * body it receives, and overrides OnYarboReceiveData to handle that body. A battle goes either
 * through start and then end, or through a single skip; a specialdate battle can also be retired.
 * The start, end and retire responses carry user_battle_status, while the skip responses leave it
 * out. The response structs overlap but differ in the player rows they return, so a handler can
 * refresh only what its own body holds.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/endpoints/AnalyticsBattleParams.h"
#include "api/endpoints/EventBattlePostData.h"
#include "api/endpoints/EventPostData.h"
#include "api/userdata/ConsumeItemModel.h"
#include "api/userdata/EventBattleResultModel.h"
#include "api/userdata/EventKrsUserBattle.h"
#include "api/userdata/EventKrsUserEmotion.h"
#include "api/userdata/EventKrsUserMember.h"
#include "api/userdata/EventKrsUserPointMember.h"
#include "api/userdata/EventKrsUserPointTotal.h"
#include "api/userdata/EventKrsUserRelationship.h"
#include "api/userdata/EventKrsUserStatus.h"
#include "api/userdata/EventRankingMyself.h"
#include "api/userdata/SupportCardModel.h"
#include "api/userdata/UserBattleStatus.h"

// Returns the quest rows and the battle status but neither event_krs_user_status nor member rows,
// which the date and specialdate starts do return.
struct EventKrsBattleQuestStartResponseData : BaseYarboResponse
{
    Rows<EventKrsUserBattleQuestModel> event_krs_user_battle_quest;
    UserBattleStatusModel user_battle_status;
    FIELDS(BaseYarboResponse, event_krs_user_battle_quest, user_battle_status)
};

// Shares EventMemberBattleStartPostData with the specialdate start, so a change to that body
// reaches both endpoints.
class EventKrsBattleQuestStartRequest
    : public BaseYarboStandardRequest<"api/event/krs/battle/quest/start", EventMemberBattleStartPostData,
                                      EventKrsBattleQuestStartResponseData>
{
    void OnYarboReceiveData() override;
};

// The widest response here: a finished quest can touch points, emotions, relationships and even
// the date battle rows. The skip response returns the same set without the date rows and
// user_battle_status.
struct EventKrsBattleQuestEndResponseData : BaseYarboResponse
{
    EventKrsUserStatusModel event_krs_user_status;
    Rows<EventKrsUserMemberModel> event_krs_user_member;
    Rows<EventKrsUserPointMemberModel> event_krs_user_point_member;
    EventKrsUserPointTotalModel event_krs_user_point_total;
    Rows<EventKrsUserBattleDateModel> event_krs_user_battle_date;
    UserBattleStatusModel user_battle_status;
    // Has no counterpart in the start response; a result arrives once the battle has ended or been
    // skipped.
    EventBattleResultModel event_battle_result;
    Rows<EventKrsUserBattleQuestModel> event_krs_user_battle_quest;
    Rows<EventKrsUserEmotionModel> event_krs_user_emotion;
    Rows<EventKrsUserRelationshipModel> event_krs_user_relationship;
    EventRankingMyselfModel event_ranking_myself;
    FIELDS(BaseYarboResponse, event_krs_user_status, event_krs_user_member, event_krs_user_point_member,
           event_krs_user_point_total, event_krs_user_battle_date, user_battle_status, event_battle_result,
           event_krs_user_battle_quest, event_krs_user_emotion, event_krs_user_relationship, event_ranking_myself)
};

// Takes the same EventMemberBattleEndPostData as the date and specialdate ends, so the three
// differ in path and response alone.
class EventKrsBattleQuestEndRequest
    : public BaseYarboStandardRequest<"api/event/krs/battle/quest/end", EventMemberBattleEndPostData,
                                      EventKrsBattleQuestEndResponseData>
{
    void OnYarboReceiveData() override;
};

/// The keys stand in an order of their own.
struct EventKrsBattleQuestSkipPostData : BaseYarboPostBody
{
    // These four values are plain ints, so the compiler cannot catch a swapped pair; set them by
    // name.
    int memberId = 0;
    int eventId = 0;
    int battleId = 0;
    int deckNo = 0;
    ConsumeItemModel consumeItem;
    std::vector<AnalyticsBattleParams> analyticsBattleParams;
    FIELDS(BaseYarboPostBody, memberId, eventId, battleId, deckNo, consumeItem, analyticsBattleParams)
};

// Has no user_battle_status, so it gives a handler nothing to refresh the stored battle status
// with.
struct EventKrsBattleQuestSkipResponseData : BaseYarboResponse
{
    EventKrsUserStatusModel event_krs_user_status;
    Rows<EventKrsUserMemberModel> event_krs_user_member;
    Rows<EventKrsUserPointMemberModel> event_krs_user_point_member;
    EventKrsUserPointTotalModel event_krs_user_point_total;
    EventBattleResultModel event_battle_result;
    Rows<EventKrsUserBattleQuestModel> event_krs_user_battle_quest;
    Rows<EventKrsUserEmotionModel> event_krs_user_emotion;
    Rows<EventKrsUserRelationshipModel> event_krs_user_relationship;
    EventRankingMyselfModel event_ranking_myself;
    FIELDS(BaseYarboResponse, event_krs_user_status, event_krs_user_member, event_krs_user_point_member,
           event_krs_user_point_total, event_battle_result, event_krs_user_battle_quest, event_krs_user_emotion,
           event_krs_user_relationship, event_ranking_myself)
};

// Has a body type of its own, whereas the date and specialdate skips share
// EventMemberBattleSkipPostData.
class EventKrsBattleQuestSkipRequest
    : public BaseYarboStandardRequest<"api/event/krs/battle/quest/skip", EventKrsBattleQuestSkipPostData,
                                      EventKrsBattleQuestSkipResponseData>
{
    void OnYarboReceiveData() override;
};

/// The keys stand in an order of their own.
struct EventKrsBattleDateStartPostData : BaseYarboPostBody
{
    // Here eventId comes before memberId and deckNo before battleId, the reverse of
    // EventKrsBattleQuestSkipPostData. With event 40, member 3, deck 1 and battle 7 the values run
    // 40, 3, 1, 7 here and 3, 40, 7, 1 there.
    int eventId = 0;
    int memberId = 0;
    int deckNo = 0;
    int battleId = 0;
    // Text, unlike the numeric ids around it. An int assigned here would still compile, but would
    // store a single character instead of its digits.
    std::string supportUserId;
    int supportCardId = 0;
    FIELDS(BaseYarboPostBody, eventId, memberId, deckNo, battleId, supportUserId, supportCardId)
};

// Returns the user status and member rows already at the start, so they can be refreshed before
// the battle is over.
struct EventKrsBattleDateStartResponseData : BaseYarboResponse
{
    EventKrsUserStatusModel event_krs_user_status;
    Rows<EventKrsUserMemberModel> event_krs_user_member;
    Rows<EventKrsUserBattleDateModel> event_krs_user_battle_date;
    UserBattleStatusModel user_battle_status;
    FIELDS(BaseYarboResponse, event_krs_user_status, event_krs_user_member, event_krs_user_battle_date,
           user_battle_status)
};

class EventKrsBattleDateStartRequest
    : public BaseYarboStandardRequest<"api/event/krs/battle/date/start", EventKrsBattleDateStartPostData,
                                      EventKrsBattleDateStartResponseData>
{
    void OnYarboReceiveData() override;
};

// Carries the point total but not event_krs_user_point_member. The date skip response does carry
// those rows, so code that serves both cannot count on them.
struct EventKrsBattleDateEndResponseData : BaseYarboResponse
{
    EventKrsUserStatusModel event_krs_user_status;
    Rows<EventKrsUserMemberModel> event_krs_user_member;
    EventKrsUserPointTotalModel event_krs_user_point_total;
    Rows<EventKrsUserBattleDateModel> event_krs_user_battle_date;
    UserBattleStatusModel user_battle_status;
    EventBattleResultModel event_battle_result;
    // A plain value among the models, so it has no store type of its own. The initialiser keeps it
    // false until a value is read in.
    bool occurSpecialdate = false;
    EventRankingMyselfModel event_ranking_myself;
    FIELDS(BaseYarboResponse, event_krs_user_status, event_krs_user_member, event_krs_user_point_total,
           event_krs_user_battle_date, user_battle_status, event_battle_result, occurSpecialdate, event_ranking_myself)
};

class EventKrsBattleDateEndRequest
    : public BaseYarboStandardRequest<"api/event/krs/battle/date/end", EventMemberBattleEndPostData,
                                      EventKrsBattleDateEndResponseData>
{
    void OnYarboReceiveData() override;
};

// Matches the date end response, plus event_krs_user_point_member and minus user_battle_status.
struct EventKrsBattleDateSkipResponseData : BaseYarboResponse
{
    EventKrsUserStatusModel event_krs_user_status;
    Rows<EventKrsUserMemberModel> event_krs_user_member;
    Rows<EventKrsUserPointMemberModel> event_krs_user_point_member;
    EventKrsUserPointTotalModel event_krs_user_point_total;
    Rows<EventKrsUserBattleDateModel> event_krs_user_battle_date;
    EventBattleResultModel event_battle_result;
    bool occurSpecialdate = false;
    EventRankingMyselfModel event_ranking_myself;
    FIELDS(BaseYarboResponse, event_krs_user_status, event_krs_user_member, event_krs_user_point_member,
           event_krs_user_point_total, event_krs_user_battle_date, event_battle_result, occurSpecialdate,
           event_ranking_myself)
};

class EventKrsBattleDateSkipRequest
    : public BaseYarboStandardRequest<"api/event/krs/battle/date/skip", EventMemberBattleSkipPostData,
                                      EventKrsBattleDateSkipResponseData>
{
    void OnYarboReceiveData() override;
};

// The one start response here that returns a support card and specialdate rows.
struct EventKrsBattleSpecialdateStartResponseData : BaseYarboResponse
{
    EventKrsUserStatusModel event_krs_user_status;
    Rows<EventKrsUserMemberModel> event_krs_user_member;
    UserBattleStatusModel user_battle_status;
    Rows<EventKrsUserBattleSpecialdateModel> event_krs_user_battle_specialdate;
    // The card comes back from the server here, while a date start sends a supportCardId in its
    // request.
    SupportCardModel support_card;
    FIELDS(BaseYarboResponse, event_krs_user_status, event_krs_user_member, user_battle_status,
           event_krs_user_battle_specialdate, support_card)
};

class EventKrsBattleSpecialdateStartRequest
    : public BaseYarboStandardRequest<"api/event/krs/battle/specialdate/start", EventMemberBattleStartPostData,
                                      EventKrsBattleSpecialdateStartResponseData>
{
    void OnYarboReceiveData() override;
};

// Returns specialdate rows where the date end returns date rows, and adds the point rows per
// member.
struct EventKrsBattleSpecialdateEndResponseData : BaseYarboResponse
{
    EventKrsUserStatusModel event_krs_user_status;
    Rows<EventKrsUserMemberModel> event_krs_user_member;
    Rows<EventKrsUserPointMemberModel> event_krs_user_point_member;
    EventKrsUserPointTotalModel event_krs_user_point_total;
    UserBattleStatusModel user_battle_status;
    Rows<EventKrsUserBattleSpecialdateModel> event_krs_user_battle_specialdate;
    EventBattleResultModel event_battle_result;
    // A specialdate battle reports this flag too, as the date battles do; the quest responses have
    // no such field.
    bool occurSpecialdate = false;
    EventRankingMyselfModel event_ranking_myself;
    FIELDS(BaseYarboResponse, event_krs_user_status, event_krs_user_member, event_krs_user_point_member,
           event_krs_user_point_total, user_battle_status, event_krs_user_battle_specialdate, event_battle_result,
           occurSpecialdate, event_ranking_myself)
};

class EventKrsBattleSpecialdateEndRequest
    : public BaseYarboStandardRequest<"api/event/krs/battle/specialdate/end", EventMemberBattleEndPostData,
                                      EventKrsBattleSpecialdateEndResponseData>
{
    void OnYarboReceiveData() override;
};

// Holds the same members as the specialdate end response except user_battle_status, but puts
// event_battle_result before the specialdate rows.
struct EventKrsBattleSpecialdateSkipResponseData : BaseYarboResponse
{
    EventKrsUserStatusModel event_krs_user_status;
    Rows<EventKrsUserMemberModel> event_krs_user_member;
    Rows<EventKrsUserPointMemberModel> event_krs_user_point_member;
    EventKrsUserPointTotalModel event_krs_user_point_total;
    EventBattleResultModel event_battle_result;
    Rows<EventKrsUserBattleSpecialdateModel> event_krs_user_battle_specialdate;
    bool occurSpecialdate = false;
    EventRankingMyselfModel event_ranking_myself;
    FIELDS(BaseYarboResponse, event_krs_user_status, event_krs_user_member, event_krs_user_point_member,
           event_krs_user_point_total, event_battle_result, event_krs_user_battle_specialdate, occurSpecialdate,
           event_ranking_myself)
};

class EventKrsBattleSpecialdateSkipRequest
    : public BaseYarboStandardRequest<"api/event/krs/battle/specialdate/skip", EventMemberBattleSkipPostData,
                                      EventKrsBattleSpecialdateSkipResponseData>
{
    void OnYarboReceiveData() override;
};

// Brings no points, result or ranking, since a retired battle is not a finished one. It has no
// event_krs_user_status either, so just the member rows and the battle status can be refreshed
// from it.
struct EventKrsBattleSpecialdateRetireResponseData : BaseYarboResponse
{
    Rows<EventKrsUserMemberModel> event_krs_user_member;
    UserBattleStatusModel user_battle_status;
    FIELDS(BaseYarboResponse, event_krs_user_member, user_battle_status)
};

// Posts EventMemberPostData, a type also used by the member choices and the duo chance history,
// rather than the end body of a finished battle.
class EventKrsBattleSpecialdateRetireRequest
    : public BaseYarboStandardRequest<"api/event/krs/battle/specialdate/retire", EventMemberPostData,
                                      EventKrsBattleSpecialdateRetireResponseData>
{
    void OnYarboReceiveData() override;
};
