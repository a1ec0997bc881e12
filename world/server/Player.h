/*
 * Holds one player's whole state as plain records, which PlayerFile writes to and reads from a
 * single JSON text. PlayerGoods, PlayerInfo and Player each build on the one before, so the struct
 * in which a member is declared decides how far it travels: with answers, with the login, or not
 * beyond the server. FIELDS names the base first and then the struct's own members, and a new
 * member needs its place there as well. Player also makes the ids of new rows, from the user's id
 * and a counter that is part of the state.
 */
#pragma once

#include "engine/base/Record.h"

namespace server
{

// The player's rows as the answers carry them.

struct UserModel : Record
{
    // The id must be set before the first row is numbered or the player is saved: NewId puts it in
    // front of each number, and PlayerFile uses it as the key. Changed later, it would make Save
    // add a second player and leave the old one.
    std::string id, nickName, firstName, lastName, introduction;
    int level = 0;
    int experience = 0;
    int stamina = 0;
    std::string staminaRecoveredAt;
    std::vector<int> profileCardImageIds;
    std::vector<int> displayMemberIds;
    int status = 0;
    std::string statusChangedAt;
    int statusReason = 0;
    int tutorial = 0;
    std::string tutorialCompletedAt;
    int favoriteMemberId = 0;
    std::string supportUserCardId;
    bool isEndChallengeBeginner = false;
    std::string loginAt;
    bool isSpender = false;
    std::string registerTime;
    FIELDS(Record, id, nickName, firstName, lastName, introduction, level, experience, stamina, staminaRecoveredAt,
           profileCardImageIds, displayMemberIds, status, statusChangedAt, statusReason, tutorial, tutorialCompletedAt,
           favoriteMemberId, supportUserCardId, isEndChallengeBeginner, loginAt, isSpender, registerTime)
};

// OwnsCard looks for userCardId, the id of the row, and not for cardId. A fresh row begins at
// level 1, unlike UserModel, whose level begins at 0.
struct UserCardModel : Record
{
    std::string userId, userCardId;
    int cardId = 0;
    int level = 1;
    int experience = 0;
    int evolve = 0;
    int exceed = 0;
    std::vector<int> activeSkillIds;
    int imageId = 0;
    std::vector<std::string> userAccessoryIds;
    std::string createdAt;
    FIELDS(Record, userId, userCardId, cardId, level, experience, evolve, exceed, activeSkillIds, imageId,
           userAccessoryIds, createdAt)
};

// Cards here are only counted by cardId and have no row id, so OwnsCard does not find them.
struct UserCardStorageModel : Record
{
    std::string userId;
    int cardId = 0;
    int number = 0;
    std::string createdAt;
    FIELDS(Record, userId, cardId, number, createdAt)
};

struct UserItemModel : Record
{
    std::string userId;
    int itemId = 0;
    int number = 0;
    FIELDS(Record, userId, itemId, number)
};

struct UserCurrencyModel : Record
{
    std::string userId;
    int currencyId = 0;
    // No sum of the two is stored: with 300 free and 50 paid, code that needs the 350 has to add
    // them.
    int free = 0;
    int paid = 0;
    std::string createdAt;
    FIELDS(Record, userId, currencyId, free, paid, createdAt)
};

struct UserTicketModel : Record
{
    std::string userId;
    int ticketId = 0;
    int number = 0;
    std::string createdAt;
    FIELDS(Record, userId, ticketId, number, createdAt)
};

struct UserRecoveryModel : Record
{
    std::string userId;
    int recoveryId = 0;
    int number = 0;
    std::string createdAt;
    FIELDS(Record, userId, recoveryId, number, createdAt)
};

struct UserMedalModel : Record
{
    std::string userId;
    int medalId = 0;
    int number = 0;
    std::string createdAt;
    FIELDS(Record, userId, medalId, number, createdAt)
};

struct UserAccessoryModel : Record
{
    std::string userId, userAccessoryId;
    int accessoryId = 0;
    int level = 1;
    int experience = 0;
    std::string createdAt;
    FIELDS(Record, userId, userAccessoryId, accessoryId, level, experience, createdAt)
};

struct UserVoiceModel : Record
{
    std::string userId;
    int voiceId = 0;
    FIELDS(Record, userId, voiceId)
};

struct UserBattleSupportCounterModel : Record
{
    std::string userId;
    std::vector<std::string> supportUserIds;
    std::string resetAt;
    FIELDS(Record, userId, supportUserIds, resetAt)
};

struct UserDeckModel : Record
{
    std::string userId;
    int deckNo = 0;
    std::string name;
    // The place in the list is the slot, so a card is taken out by emptying its string, not by
    // erasing it: {"a", "", "c"} without its middle entry would move "c" from the third slot to
    // the second. Skip empty entries before asking OwnsCard, which would look for a row with an
    // empty id.
    std::vector<std::string> userCardIds; // one a slot, empty for an empty slot
    std::string createdAt;
    FIELDS(Record, userId, deckNo, name, userCardIds, createdAt)
};

struct UserBirthdayModel : Record
{
    std::string userId, birthday;
    FIELDS(Record, userId, birthday)
};

struct UserTipsModel : Record
{
    std::string userId;
    std::vector<int> tipsIds;
    FIELDS(Record, userId, tipsIds)
};

struct UserBoyfriendModel : Record
{
    std::string userId;
    std::vector<std::string> boyfriendMembers;
    FIELDS(Record, userId, boyfriendMembers)
};

struct UserStoryMemberModel : Record
{
    std::string userId;
    int memberId = 0;
    std::vector<int> readStoryIds;
    std::vector<int> releasedStoryIds;
    FIELDS(Record, userId, memberId, readStoryIds, releasedStoryIds)
};

struct UserLoveRouteModel : Record
{
    std::string userId;
    int memberId = 0;
    int releasedLoveRouteId = 0;
    int clearedLoveRouteId = 0;
    std::vector<int> readKeytalkIds;
    int occurrencedBranchBattleId = 0;
    std::string occurrencedBranchBattleHint;
    int flagRetryBranchBattle = 0;
    std::vector<std::string> clearedBattleHints;
    FIELDS(Record, userId, memberId, releasedLoveRouteId, clearedLoveRouteId, readKeytalkIds, occurrencedBranchBattleId,
           occurrencedBranchBattleHint, flagRetryBranchBattle, clearedBattleHints)
};

// PlayerInfo holds a single one and not a list, so there is room for one battle at a time.
struct UserBattleStatusModel : Record
{
    std::string userId;
    int battleId = 0;
    int memberId = 0;
    int battleType = 0;
    int deckNo = 0;
    int isPlaying = 0;
    std::string supportUserId;
    int supportCardId = 0;
    FIELDS(Record, userId, battleId, memberId, battleType, deckNo, isPlaying, supportUserId, supportCardId)
};

struct UserPresentModel : Record
{
    int eventId = 0;
    std::string userId, userPresentId;
    int reasonId = 0;
    std::string message;
    int campaignId = 0;
    int rewardTypeId = 0;
    int masterId = 0;
    int relationId = 0;
    int rewardNumber = 0;
    // IsWaiting takes an empty receivedAt for "not yet received". It compares `now` with expiredAt
    // as text, so both need one format with the largest unit first and padded numbers: "9" would
    // sort after "10". At exactly expiredAt the row still counts as waiting; with an empty
    // expiredAt it does not, whatever time is given.
    std::string rewardAddedAt, receivedAt, expiredAt, createdAt;
    FIELDS(Record, eventId, userId, userPresentId, reasonId, message, campaignId, rewardTypeId, masterId, relationId,
           rewardNumber, rewardAddedAt, receivedAt, expiredAt, createdAt)

    bool IsWaiting(const std::string& now) const { return receivedAt.empty() && now <= expiredAt; }
};

struct UserShopItemCounterModel : Record
{
    std::string userId;
    int shopItemId = 0;
    int times = 0;
    std::string resetAt;
    FIELDS(Record, userId, shopItemId, times, resetAt)
};

// The count belongs to exchangeId and exchangeItemId together, so a row has to be looked up by
// both.
struct UserExchangeCounterModel : Record
{
    std::string userId;
    int exchangeId = 0;
    int exchangeItemId = 0;
    int exchangeCount = 0;
    std::string resetAt;
    FIELDS(Record, userId, exchangeId, exchangeItemId, exchangeCount, resetAt)
};

// Neither Player nor its bases hold this, so it is not stored with the player. `common` has no
// "_complete" counterpart, so the four kinds cannot all be handled alike.
struct ChallengeReceivableModel : Record
{
    int beginner = 0, common = 0, daily = 0, limited = 0;
    int beginner_complete = 0, daily_complete = 0, limited_complete = 0;
    FIELDS(Record, beginner, common, daily, limited, beginner_complete, daily_complete, limited_complete)
};

/// What every answer carries by itself when a request changed it.
struct PlayerGoods : Record
{
    UserModel user;
    std::vector<UserCardModel> user_card;
    std::vector<UserCardStorageModel> user_card_storage;
    std::vector<UserItemModel> user_item;
    std::vector<UserCurrencyModel> user_currency;
    std::vector<UserTicketModel> user_ticket;
    std::vector<UserRecoveryModel> user_recovery;
    std::vector<UserMedalModel> user_medal;
    std::vector<UserAccessoryModel> user_accessory;
    std::vector<UserVoiceModel> user_voice;
    UserBattleSupportCounterModel user_battle_support_counter;
    FIELDS(Record, user, user_card, user_card_storage, user_item, user_currency, user_ticket, user_recovery, user_medal,
           user_accessory, user_voice, user_battle_support_counter)
};

/// Everything that the game loads when the player logs in.
struct PlayerInfo : PlayerGoods
{
    std::vector<UserDeckModel> user_deck;
    UserBirthdayModel user_birthday;
    std::vector<UserStoryMemberModel> user_story_member;
    std::vector<UserLoveRouteModel> user_love_route;
    UserBattleStatusModel user_battle_status;
    UserTipsModel user_tips;
    UserBoyfriendModel user_boyfriend;
    FIELDS(PlayerGoods, user_deck, user_birthday, user_story_member, user_love_route, user_battle_status, user_tips,
           user_boyfriend)
};

/// A player as the server keeps him.
struct Player : PlayerInfo
{
    // Both keys stand here and not in PlayerInfo, because that is what the game loads: moved
    // there, they would go out with it.
    std::string commonKey;  // proves who asks, from the registration on
    std::string sessionKey; // signs requests, from the last login on
    // NewId raises this first: for the user id "7" and a lastId of 0 it returns "7000001". Six
    // digits are the least, so number 1000000 simply takes seven. It must be saved together with
    // the rows it numbered and never be set back, or ids come twice.
    int lastId = 0;         // numbers cards, accessories and presents
    std::string profileBirthday;
    std::vector<UserPresentModel> presents; // received ones too
    std::vector<UserShopItemCounterModel> shopItemCounters;
    std::vector<UserExchangeCounterModel> exchangeCounters;
    FIELDS(PlayerInfo, commonKey, sessionKey, lastId, profileBirthday, presents, shopItemCounters, exchangeCounters)

    bool OwnsCard(const std::string& id) const
    {
        return std::ranges::find(user_card, id, &UserCardModel::userCardId) != user_card.end();
    }

    /// An id that no other row of any player has.
    std::string NewId() { return user.id + fmt::format("{:06}", ++lastId); }
};

} // namespace server
