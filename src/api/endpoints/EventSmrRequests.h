/*
 * The smr event's requests outside its battles, gacha and ranking: a check, the full info, the
 * memory rank and the reading of a story. The check and the info both bring the status and the
 * player's own place, but only the check has the story and only the info has the battles, points
 * and memory rank. To have all of these in the stores, both must have been answered. The requests
 * that merely ask post EventPostData, the others a body of their own.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/endpoints/EventPostData.h"
#include "api/userdata/ConsumeItemModel.h"
#include "api/userdata/EventRankingMyself.h"
#include "api/userdata/EventSmrUserBattleFlash.h"
#include "api/userdata/EventSmrUserBattleFlashRewardCount.h"
#include "api/userdata/EventSmrUserBattleLane.h"
#include "api/userdata/EventSmrUserMemoryrank.h"
#include "api/userdata/EventSmrUserPoint.h"
#include "api/userdata/EventSmrUserStatus.h"
#include "api/userdata/EventUserCollectionInfo.h"
#include "api/userdata/EventUserStory.h"

struct EventSmrUserCheckResponseData : BaseYarboResponse
{
    EventSmrUserStatusModel event_smr_user_status;
    EventUserStoryModel event_user_story;
    // These two ids are plain numbers beside the user data, and 0 stands when the answer sets
    // nothing.
    int prologueStoryId = 0;
    int epilougeStoryId = 0;
    EventRankingMyselfModel event_ranking_myself;
    FIELDS(BaseYarboResponse, event_smr_user_status, event_user_story, prologueStoryId, epilougeStoryId,
           event_ranking_myself)
};

/// The first request when the event opens.
class EventSmrUserCheckRequest
    : public BaseYarboStandardRequest<"api/event/smr/user/check", EventPostData, EventSmrUserCheckResponseData>
{
    void OnYarboReceiveData() override;
};

// The single models hold one state for the whole event, while lanes, flash battles and reward
// counts come as Rows.
struct EventSmrUserInfoResponseData : BaseYarboResponse
{
    Rows<EventSmrUserBattleLaneModel> event_smr_user_battle_lane;
    EventSmrUserMemoryrankModel event_smr_user_memoryrank;
    EventSmrUserPointModel event_smr_user_point;
    EventSmrUserStatusModel event_smr_user_status;
    EventRankingMyselfModel event_ranking_myself;
    Rows<EventSmrUserBattleFlashModel> event_smr_user_battle_flash;
    Rows<EventSmrUserBattleFlashRewardCountModel> event_smr_user_battle_flash_reward_count;
    FIELDS(BaseYarboResponse, event_smr_user_battle_lane, event_smr_user_memoryrank, event_smr_user_point,
           event_smr_user_status, event_ranking_myself, event_smr_user_battle_flash,
           event_smr_user_battle_flash_reward_count)
};

/// All that the player has done in the event.
class EventSmrUserInfoRequest
    : public BaseYarboStandardRequest<"api/event/smr/user/info", EventPostData, EventSmrUserInfoResponseData>
{
    void OnYarboReceiveData() override;
};

// Holds the same memory rank model as the info answer, for renewing it without asking for the
// rest.
struct EventMemoryRankResponseData : BaseYarboResponse
{
    EventSmrUserMemoryrankModel event_smr_user_memoryrank;
    FIELDS(BaseYarboResponse, event_smr_user_memoryrank)
};

class EventMemoryRankRequest
    : public BaseYarboStandardRequest<"api/event/smr/memoryrank/info", EventPostData, EventMemoryRankResponseData>
{
    void OnYarboReceiveData() override;
};

// The rank itself is not sent: the body says only which event and what is to be consumed, and the
// new rank comes back in the answer.
struct EventSmrUserMemoryRankupPostData : BaseYarboPostBody
{
    int eventId = 0;
    ConsumeItemModel consumeItem;
    FIELDS(BaseYarboPostBody, eventId, consumeItem)
};

// A rank-up can touch three stores at once: the memory rank, the event status and the photo
// collection.
struct EventSmrUserMemoryRankupResponseData : BaseYarboResponse
{
    EventSmrUserMemoryrankModel event_smr_user_memoryrank;
    EventSmrUserStatusModel event_smr_user_status;
    EventUserCollectionPhotoModel event_user_collection_photo;
    // Ids only, and not stored by the handler; whoever shows the new photos has to take them from
    // here.
    std::vector<int> reward_collection_id; // the photos that the rank gave
    FIELDS(BaseYarboResponse, event_smr_user_memoryrank, event_smr_user_status, event_user_collection_photo,
           reward_collection_id)
};

class EventSmrUserMemoryRankupRequest
    : public BaseYarboStandardRequest<"api/event/smr/memoryrank/execute", EventSmrUserMemoryRankupPostData,
                                      EventSmrUserMemoryRankupResponseData>
{
    void OnYarboReceiveData() override;
};

// Unlike the body of the mes story read it has no isCollection, so a reading from the collection
// cannot be told apart.
struct StoryEventSmrReadPost : BaseYarboPostBody
{
    int eventId = 0;
    int storyId = 0;
    int skip = 0;
    int skipPosition = 0;
    std::int64_t playTime = 0;
    FIELDS(BaseYarboPostBody, eventId, storyId, skip, skipPosition, playTime)
};

// Carries the story alone, so reading a story here renews neither points nor status.
struct StoryEventSmrReadResponse : BaseYarboResponse
{
    EventUserStoryModel event_user_story;
    FIELDS(BaseYarboResponse, event_user_story)
};

class StoryEventSmrReadRequest
    : public BaseYarboStandardRequest<"api/event/smr/story/read", StoryEventSmrReadPost, StoryEventSmrReadResponse>
{
    void OnYarboReceiveData() override;
};
