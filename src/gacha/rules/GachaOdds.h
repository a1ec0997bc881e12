#pragma once

#include "masterdata/tables/GachaOddsRarity.h"
#include "masterdata/tables/GachaOddsReward.h"

/// One row of the list of odds.
struct GachaOddsScrollerData
{
    enum class GachaOddsUnitType
    {
        OddsInfo = 1,       // the odds of the rarities
        HeaderRareLineCard, // the first card
        RareLineCard,       // the first of a further rarity
        CardInfo,
        Notice,
    };

    int gachaId = 0;
    int gachaBundleId = 0;
    GachaOddsUnitType type = GachaOddsUnitType::OddsInfo;
    std::vector<DTOGachaOddsRarity> oddsRarities;
    DTOGachaOddsReward reward;
    float oddsRate = 0; // percent
    int rarity = 0;     // whose cards begin here
};

/// The odds of a gacha as the player is told them.
namespace GachaOdds
{

struct Bundles
{
    int normalBundleId = 0; // 0: none
    std::vector<int> specialBundleIds;
};

/// Of all its draws, or of the one that a ticket pays for.
Bundles BundlesOf(int gachaId, bool isTicket, int gachaDetailId);

/// A selection gacha has those cards only that belong to the chosen group.
std::vector<GachaOddsScrollerData> CteateGachaOddsScrollerData(int gachaId, int bundleId, std::optional<int> groupId,
                                                               bool isNotice);

int GetCardCount(int bundleId, int rarity, int groupId);

/// "0.063%"
std::string RateText(float rate);

int MasterIdOf(const DTOGachaOddsReward& reward);

/// The featured cards, each once; with group 0 those of all groups.
std::vector<int> PickupCardIds(int gachaId, int groupId);

} // namespace GachaOdds
