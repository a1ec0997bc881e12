/*
 * Turns the odds tables into what the player reads. BundlesOf first settles which bundles apply to
 * a gacha or to one ticket draw; CteateGachaOddsScrollerData then makes the rows of one such
 * bundle, with a percentage for each card. The counts and the featured cards come from the same
 * reward table. Nothing is kept between calls.
 */
#include "gacha/rules/GachaOdds.h"

#include "gacha/rules/GachaRules.h"
#include "masterdata/Master.h"
#include "rules/DataConvertUtil.h"

using Type = GachaOddsScrollerData::GachaOddsUnitType;

namespace GachaOdds
{

namespace
{
// Id 0 stands for none and is skipped; the others keep the order in which they were first seen.
void AddOnce(std::vector<int>& ids, int id)
{
    if (id != 0 && std::ranges::find(ids, id) == ids.end())
        ids.push_back(id);
}

template<class Accessor>
auto RowsOf(int bundleId)
{
    using List = std::decay_t<decltype(Master<Accessor>().All(bundleId))>;
    // An unknown bundle gives an empty list. The result is a copy, which callers may sort and thin
    // out.
    return Master<Accessor>().IsExists(bundleId) ? Master<Accessor>().All(bundleId) : List();
}
} // namespace

Bundles BundlesOf(int gachaId, bool isTicket, int gachaDetailId)
{
    std::vector<GachaDetail> details = UserGacha::CreateGachaList(gachaId);
    if (details.empty() || details.front().IsChoiceType())
        return {};
    const bool isPremium = details.front().type == "Premium";
    // A premium gacha is narrowed to the one detail even when isTicket is false; a common one
    // needs both the flag and a positive detail id.
    if (isPremium || (details.front().IsCommonType() && isTicket && gachaDetailId > 0))
        std::erase_if(details, [&](const GachaDetail& detail) { return detail.detailId != gachaDetailId; });
    if (details.empty())
        return {};

    Bundles bundles{.normalBundleId = details.front().bundleId};
    // A premium detail without a special bundle lists its normal one here: with bundleId 7 and
    // specialBundleId 0, premium gives {7} and other types give an empty list.
    for (const GachaDetail& detail : details)
        AddOnce(bundles.specialBundleIds,
                isPremium && !detail.specialBundleId ? detail.bundleId : detail.specialBundleId);
    return bundles;
}

std::vector<GachaOddsScrollerData> CteateGachaOddsScrollerData(int gachaId, int bundleId, std::optional<int> groupId,
                                                               bool isNotice)
{
    auto rewards = RowsOf<GachaOddsRewardMasterAccessor>(bundleId);
    std::ranges::stable_sort(rewards, {}, &DTOGachaOddsReward::ascOrder);
    // This must come before the sums below, so that the cards of the chosen group share the whole
    // rate of their rarity.
    std::erase_if(rewards, [&](const DTOGachaOddsReward& row) { return groupId && row.groupId != *groupId; });
    const auto rarities = RowsOf<GachaOddsRarityMasterAccessor>(bundleId);

    // Holds the weight that equals one percent. With a rarity rate of 3 and multipliers 1 and 3,
    // the sum 4 becomes 4/3, and the cards get 1 / (4/3) = 0.75 and 3 / (4/3) = 2.25, together 3
    // again.
    std::map<int, float> weightOfPercent; // by rarity
    for (const DTOGachaOddsReward& reward : rewards)
        weightOfPercent[reward.rarity] += reward.pickupMultiplier;
    for (const DTOGachaOddsRarity& rarity : rarities)
        if (const auto weight = weightOfPercent.find(rarity.rarity); weight != weightOfPercent.end())
            weight->second /= rarity.rate;

    std::vector<GachaOddsScrollerData> records{
        {.gachaId = gachaId, .gachaBundleId = bundleId, .oddsRarities = rarities}};
    int rarity = 0;
    for (const DTOGachaOddsReward& reward : rewards)
    {
        // Compares with the previous row only, so ascOrder has to keep the cards of a rarity
        // together. Rarities 4, 4, 3 give HeaderRareLineCard, CardInfo, RareLineCard.
        const bool beginsRarity = reward.rarity != rarity;
        records.push_back({
            .gachaId = gachaId,
            .gachaBundleId = bundleId,
            .type = !beginsRarity ? Type::CardInfo
                    : rarity == 0 ? Type::HeaderRareLineCard
                                  : Type::RareLineCard,
            .reward = reward,
            .oddsRate = reward.pickupMultiplier > 0 ? reward.pickupMultiplier / weightOfPercent[reward.rarity] : 0,
            .rarity = beginsRarity ? reward.rarity : 0,
        });
        rarity = reward.rarity;
    }
    if (isNotice)
        records.push_back({.gachaId = gachaId, .gachaBundleId = bundleId, .type = Type::Notice});
    return records;
}

int GetCardCount(int bundleId, int rarity, int groupId)
{
    // Group 0 is matched literally here, unlike in PickupCardIds, where it means all groups.
    return static_cast<int>(std::ranges::count_if(RowsOf<GachaOddsRewardMasterAccessor>(bundleId), [&](const auto& row)
                                                  { return row.rarity == rarity && row.groupId == groupId; }));
}

std::string RateText(float rate)
{
    // Rounding first sends halves upward: 0.0625 becomes 62.5, then 63, and prints as 0.063%,
    // where formatting alone would round the tie to the even 0.062%.
    return fmt::format("{:.3f}%", std::round(static_cast<double>(rate) * 1000) / 1000);
}

int MasterIdOf(const DTOGachaOddsReward& reward)
{
    // Only the first reward of the row counts, and there must be one, as value() has no fallback.
    return DataConvertUtil::FirstRewardData(reward.rewards).value().masterId;
}

std::vector<int> PickupCardIds(int gachaId, int groupId)
{
    // Bundles are gathered first because several details can share one; this way each is read
    // once.
    std::vector<int> bundleIds;
    for (const GachaDetail& detail : UserGacha::CreateGachaList(gachaId))
        if (!GachaRules::IsTicketGacha(detail.type))
        {
            AddOnce(bundleIds, detail.bundleId);
            AddOnce(bundleIds, detail.specialBundleId);
        }
    std::vector<int> cardIds;
    for (const int bundleId : bundleIds)
        for (const DTOGachaOddsReward& reward : RowsOf<GachaOddsRewardMasterAccessor>(bundleId))
            if (reward.isPickup != 0 && (groupId == 0 || reward.groupId == groupId))
                AddOnce(cardIds, MasterIdOf(reward));
    return cardIds;
}

} // namespace GachaOdds
