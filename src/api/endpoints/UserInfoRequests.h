/*
 * Describes the post to api/user/info and its answer, which carries the player's decks, story,
 * quest and battle records in one struct. The request class binds path, base post body and
 * response type through its template arguments, and overrides the base's receive hook.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/userdata/UserBattleLove.h"
#include "api/userdata/UserBattleMaterial.h"
#include "api/userdata/UserBattleMaterialCounter.h"
#include "api/userdata/UserBattleStatus.h"
#include "api/userdata/UserBirthday.h"
#include "api/userdata/UserBoyfriend.h"
#include "api/userdata/UserDeck.h"
#include "api/userdata/UserGachaRetry.h"
#include "api/userdata/UserLoveRoute.h"
#include "api/userdata/UserQuestStatus.h"
#include "api/userdata/UserStoryMember.h"
#include "api/userdata/UserTips.h"

struct UserInfoResponseData : BaseYarboResponse
{
    Rows<UserDeckModel> user_deck;
    UserBirthdayModel user_birthday;
    Rows<UserQuestStatusModel> user_quest_status;
    Rows<UserLoveRouteModel> user_love_route;
    Rows<UserStoryMemberModel> user_story_member;
    Rows<UserBattleLoveModel> user_battle_love;
    UserBattleStatusModel user_battle_status;
    Rows<UserBattleMaterialModel> user_battle_material;
    Rows<UserBattleMaterialCounterModel> user_battle_material_counter;
    Rows<UserGachaRetryModel> user_gacha_retry;
    // Same row type as user_story_member, so only the field name tells the two lists apart.
    Rows<UserStoryMemberModel> user_story_kareshi;
    UserTipsModel user_tips;
    UserBoyfriendModel user_boyfriend;
    // Names the base first, then all thirteen members; a member added above has to be added here
    // too to count among the fields.
    FIELDS(BaseYarboResponse, user_deck, user_birthday, user_quest_status, user_love_route, user_story_member,
           user_battle_love, user_battle_status, user_battle_material, user_battle_material_counter, user_gacha_retry,
           user_story_kareshi, user_tips, user_boyfriend)
};

/// All that the player owns and has done, after the login.
class UserInfoRequest : public BaseYarboStandardRequest<"api/user/info", BaseYarboPostBody, UserInfoResponseData>
{
    void OnYarboReceiveData() override;
};
