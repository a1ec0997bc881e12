#pragma once

#include "api/userdata/AccessoryUtil.h"
#include "api/userdata/BaseLocalData.h"
#include "api/userdata/CardUtil.h"

enum class SupportTab : int;

/// Another player, whose card can be borrowed.
struct SupportUserModel : Record
{
    std::string userId;
    std::string nickName;
    int level = 0;
    int favoriteMemberId = 0;
    FIELDS(Record, userId, nickName, level, favoriteMemberId)
};

struct SupportUserCardModel : Record
{
    std::string userCardId;
    int cardId = 0;
    int level = 0;
    int evolve = 0;
    int exceed = 0;
    std::vector<int> activeSkillIds;
    int imageId = 0;
    std::vector<std::string> userAccessoryIds;
    FIELDS(Record, userCardId, cardId, level, evolve, exceed, activeSkillIds, imageId, userAccessoryIds)
};

struct SupportUserAccessoryModel : Record
{
    std::string userAccessoryId;
    int accessoryId = 0;
    int level = 0;
    FIELDS(Record, userAccessoryId, accessoryId, level)
};

struct SupportersModel : Record
{
    SupportUserModel support_user;
    SupportUserCardModel support_user_card;
    std::vector<SupportUserAccessoryModel> support_user_accessory;
    FIELDS(Record, support_user, support_user_card, support_user_accessory)
};

/// Whose cards were borrowed today.
struct UserBattleSupportCounterModel : Record
{
    std::string userId;
    std::vector<std::string> supportUserIds;
    std::string resetAt;
    FIELDS(Record, userId, supportUserIds, resetAt)
};

/// The cards that other players lend, by the card's own id, and which of them each deck borrows.
class UserSupporter : public BaseLocalData<SupportersModel>
{
public:
    /// The tab that the deck pages showed last.
    SupportTab supportCardMode{};
    UserBattleSupportCounterModel userBattleSupportCounter;

    /// By deck number; null while a deck borrows none.
    std::map<int, Row<SupportersModel>> supportersMap;
    Event<const std::map<int, Row<SupportersModel>>&> supporterSubject;

    void UpdateSupporter(int deckNo, Row<SupportersModel> model);
    void UnlockSupportCard(int deckNo) { UpdateSupporter(deckNo, nullptr); }
    Row<SupportersModel> GetByDeckNo(int deckNo) const;

    /// These tell nobody.
    void InitSupporter(int deckNo) { supportersMap.try_emplace(deckNo); }
    void InIt(const std::vector<int>& deckList);

    static std::string GetUserCardAccessoryId(const SupportersModel& model, int index);
    static AccessoryUtil::AccessoryStatusData GetCardAccessoryStatus(const SupportersModel& model);
    static std::vector<CardUtil::CardActiveSkillData> GetActiveSkill(const SupportersModel& model);
    static std::vector<CardUtil::CardPassiveSkillData> GetPassiveSkill(const SupportersModel& model);

    /// Counters without a player id are passed over.
    void UpdateUserBattleSupportCounter(const UserBattleSupportCounterModel& model);

    /// On another day of the game clock everybody can be borrowed from again.
    void CheckResetTime();

protected:
    void CreateMapData(const Rows<SupportersModel>& list) override;
};
