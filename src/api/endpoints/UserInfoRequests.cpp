/*
 * Fills the player's stores from the one large answer that describes the whole state. Part of the
 * data stands in the answer's own fields and part in the changes that any answer may carry, so
 * both are read here. A new kind of player data needs a line here as well.
 */
#include "api/endpoints/UserInfoRequests.h"

#include "api/client/AnswerChanges.h"

// What any answer may carry was added already; here its lists are complete, so that rows missing in them go.
void UserInfoRequest::OnYarboReceiveData()
{
    const UserInfoResponseData& body = GetResultBody();
    Store<UserCard>().TopInitCardList(body.changes->user_card);
    Store<UserDeck>().Update(body.user_deck, true);
    // The `true` is what drops the missing rows; without it, an item used up elsewhere could stay
    // in the store.
    Store<UserItem>().Update(body.changes->user_item, true);
    Store<UserMedal>().Update(body.changes->user_medal, true);
    Store<UserBirthday>().Update(body.user_birthday);
    Store<UserQuestStatus>().Update(body.user_quest_status, true);
    Store<UserBattleLove>().Update(body.user_battle_love);
    Store<UserBattleStatus>().Update(body.user_battle_status);
    Store<UserLoveRoute>().Update(body.user_love_route);
    Store<UserStoryMember>().Update(body.user_story_member);
    Store<UserCardStorage>().Update(body.changes->user_card_storage, true);
    Store<UserBattleMaterial>().Update(body.user_battle_material, true);
    // These counts belong to a day, so they go through a call of their own and not through Update.
    Store<UserBattleMaterialCounter>().UpdateAndResetCountIfDayHasChanged(body.user_battle_material_counter);
    Store<UserGachaRetry>().Update(body.user_gacha_retry, true);
    Store<UserStoryKareshi>().Update(body.user_story_kareshi);
    Store<UserTips>().Update(body.user_tips);
    Store<UserBoyfriend>().Update(body.user_boyfriend);
    Store<UserRecovery>().Update(body.changes->user_recovery, true);
}
