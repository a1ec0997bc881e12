/*
 * Declares one request for all steps of the tutorial, whose number goes into the path and not into
 * the body. Post and answer therefore hold the fields of every step side by side: story, battle
 * and gacha. What a step does not use keeps its default, so a 0 or an empty list may simply mean
 * that the field does not apply.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/endpoints/AnalyticsBattleParams.h"
#include "api/userdata/UserBattleLove.h"
#include "api/userdata/UserBattleStatus.h"
#include "api/userdata/UserGachaCount.h"
#include "api/userdata/UserLoveRoute.h"
#include "api/userdata/UserStoryMember.h"

/// Each step fills what belongs to it and leaves the rest.
struct TutorialStepPost : BaseYarboPostBody
{
    int favoriteMemberId = 0;
    // These three describe the playing of a story, as in StoryMemberReadPost.
    int skip = 0;
    int skipPosition = 0;
    std::int64_t playTime = 0;
    std::string supportUserId;
    int supportCardId = 0;
    // From here to the battle parameters the fields report a battle; the flag is an int.
    int isBattleClear = 0;
    int turn = 0;
    int survivedNumber = 0;
    std::vector<AnalyticsBattleParams> analyticsBattleParams;
    // The gacha fields start here, and the transaction id closes the group.
    int gachaId = 0;
    int gachaDetailId = 0;
    int consumeRewardTypeId = 0;
    int groupId = 0;
    std::string transactionId;
    FIELDS(BaseYarboPostBody, favoriteMemberId, skip, skipPosition, playTime, supportUserId, supportCardId,
           isBattleClear, turn, survivedNumber, analyticsBattleParams, gachaId, gachaDetailId, consumeRewardTypeId,
           groupId, transactionId)
};

struct TutorialStepResponse : BaseYarboResponse
{
    Rows<UserStoryMemberModel> user_story_member;
    Rows<UserLoveRouteModel> user_love_route;
    Rows<UserBattleLoveModel> user_battle_love;
    // A single object, so it is present with its defaults even when the step has no battle.
    UserBattleStatusModel user_battle_status;
    std::vector<int> clearMissions;
    int releaseBattleId = 0;
    Rows<UserGachaCountModel> user_gacha_count;
    // Has the same name as the posted id, so a caller can compare the two.
    std::string transactionId;
    FIELDS(BaseYarboResponse, user_story_member, user_love_route, user_battle_love, user_battle_status, clearMissions,
           releaseBattleId, user_gacha_count, transactionId)
};

/// Tells that a step of the tutorial is done.
class TutorialStepRequest
    : public BaseYarboStandardRequest<"api/tutorial/step/{0}", TutorialStepPost, TutorialStepResponse>
{
public:
    // Explicit, so that a bare number is never turned into a request by accident.
    explicit TutorialStepRequest(int tutorialNo) : _tutorialNo(tutorialNo) {}

    std::string GetApiName() const override;

private:
    void OnYarboReceiveData() override;

    // Used twice: for the path when sending and for choosing the extra work when the answer comes.
    int _tutorialNo;
};
