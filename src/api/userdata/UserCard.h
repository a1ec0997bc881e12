#pragma once

#include "api/userdata/AccessoryUtil.h"
#include "api/userdata/BaseLocalData.h"
#include "api/userdata/CardUtil.h"

/// A card that the player owns.
struct UserCardModel : Record
{
    std::string userId;
    std::string userCardId; // its own id
    int cardId = 0;
    int level = 0;
    int experience = 0;
    int evolve = 0;                  // rank-up step
    int exceed = 0;                  // level-limit step
    std::vector<int> activeSkillIds; // those that the player chose
    int imageId = 0;
    std::vector<std::string> userAccessoryIds; // by slot; an empty text is an empty slot
    std::string createdAt;
    FIELDS(Record, userId, userCardId, cardId, level, experience, evolve, exceed, activeSkillIds, imageId,
           userAccessoryIds, createdAt)
};

class UserCard : public BaseLocalData<UserCardModel>
{
public:
    /// An empty list changes nothing, even when it is the complete one.
    void Update(const Rows<UserCardModel>& list, bool clear) override;

    /// Like Update, but tells nobody and takes an empty list by its word.
    void UpdateMap(const Rows<UserCardModel>& list, bool clear);
    void TopInitCardList(const Rows<UserCardModel>& list) { UpdateMap(list, true); }

    /// Null when the player does not own the card; the second gives it as it was before the last update.
    Row<UserCardModel> GetCardByCardId(int cardId) const { return GetByMasterId(cardId); }
    Row<UserCardModel> GetPrevCardByCardId(int cardId) const;

    Rows<UserCardModel> FindAllByMemberId(int memberId) const;

    /// Empty when the slot is.
    std::string GetUserCardAccessoryId(int cardId, int index) const;
    AccessoryUtil::AccessoryStatusData GetAccessoryStatus(const std::string& userAccessoryId) const;
    AccessoryUtil::AccessoryStatusData GetCardAccessoryStatus(int cardId) const;

    /// In the order of the chosen ids; an id that is none of the card's gives an empty entry.
    std::vector<CardUtil::CardActiveSkillData> GetActiveSkill(int cardId) const;
    std::vector<CardUtil::CardPassiveSkillData> GetPassiveSkill(int cardId) const;

    /// The images that the card's level and rank allow.
    std::vector<int> GetReleasedImage(int cardId) const;

protected:
    void CreateMapData(const Rows<UserCardModel>& list) override;

private:
    Rows<UserCardModel> _prevCardList;
};

namespace ServerObverver
{
struct UserCard
{
    inline static Event<const Rows<UserCardModel>&> UpdateSubject;
};
} // namespace ServerObverver
