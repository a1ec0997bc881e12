#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

struct DTOCard : BaseDto
{
    std::string releaseAt;
    int rarity = 0;
    int seriesId = 0;
    int memberId = 0;
    int attribute = 0;
    std::string activeLevelSkillId;   // "1-101|20-102": from each level on the skill of that id
    std::string activeEvolveSkillId;  // the same by evolution step
    std::string passiveLevelSkillId;  // empty or "0": none
    std::string passiveEvolveSkillId; // empty: none
    std::string imageLevelId;         // the same with pictures; the first is the usual one
    std::string imageEvolveId;        // empty: none
    int normalAttack = 0;             // a row of "/card/activeskill"
    int avoidance = 0;
    int growthType = 0; // a row of "/card/growth"
    int actionId = 0;   // a row of "/card/ingamemember"
    int roleType = 0;   // 0: none
    int attackMin = 0;
    int attackMax = 0;
    int guardMin = 0;
    int guardMax = 0;
    int hpMin = 0;
    int hpMax = 0;
    int collectionYear = 0;
    int collectionMonth = 0;
    FIELDS(BaseDto, releaseAt, rarity, seriesId, memberId, attribute, activeLevelSkillId, activeEvolveSkillId,
           passiveLevelSkillId, passiveEvolveSkillId, imageLevelId, imageEvolveId, normalAttack, avoidance, growthType,
           actionId, roleType, attackMin, attackMax, guardMin, guardMax, hpMin, hpMax, collectionYear, collectionMonth)
};

/// A card, member or series that the tables lack throws a std::runtime_error.
class CardMasterAccessor : public BaseMasterDataAccessor<DTOCard, "/card">
{
public:
    /// "【series】member"
    std::string GetCardName(int cardId);
    std::string GetCardSeriesName(int cardId);
    int GetCardMaxLevel(int cardId);

    /// Those that are out.
    std::vector<const DTOCard*> GetCardListByMemberId(int memberId);
    std::vector<const DTOCard*> GetCardByMemberIdAndCollectionData(int memberId, int year, int month);
};
