/*
 * Sorts a battle's summed rewards into what the reward sheet shows: icons in display order and one
 * total of support points. The reason id decides the mark on an icon and can leave a reward out,
 * while the item master tells support points from other items. The player's own stock of points is
 * found by that same item test.
 */
#include "result/content/BattleRewards.h"

#include "api/userdata/UserItem.h"
#include "core/util/Constants.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Item.h"
#include "result/InGameResultConstants.h"

using namespace InGameResultConstants;
using Constants::RewardType;

namespace
{
constexpr std::array _ignoreReasonIds = {REWARD_REASON_EVENT_TOTAL_POINTS, REWARD_REASON_EVENT_LANE_CLEAR,
                                         REWARD_REASON_EVENT_CHALLENGE,    REWARD_REASON_EVENT_SMR_RARE_DROP,
                                         REWARD_REASON_EVENT_KRS_EMOTION,  REWARD_REASON_EVENT_KRS_RELATIONSHIP};

bool IsSupportPoint(int itemId)
{
    const DTOItem* item = Master<ItemMasterAccessor>().Find(itemId);
    return item && item->type == "SupportPoint";
}

// A first clear gives -2 and a mission -1, which puts them ahead of positive ids: a plain reward
// with id 5, one of reason 10 and one of reason 12 come out as 12, 10, then the plain one.
int PlaceOf(const RewardModel& reward)
{
    const RewardDecoration mark = BattleRewards::DecorationOf(reward);
    return mark == RewardDecoration::FIRST_CLEAR ? -2 : mark == RewardDecoration::MISSION_CLEAR ? -1 : reward.masterId;
}
} // namespace

BattleRewards BattleRewards::Of(std::vector<RewardModel> summedUpRewards)
{
    // Stable, so that rewards with the same place, such as two from missions, keep the order they
    // came in.
    std::ranges::stable_sort(summedUpRewards, {}, PlaceOf);
    BattleRewards shown;
    for (RewardModel& reward : summedUpRewards)
    {
        const auto type = static_cast<RewardType>(reward.type);
        if (type == RewardType::VOICE || std::ranges::count(_ignoreReasonIds, reward.reasonId) > 0)
            continue;
        if (type == RewardType::ITEM && IsSupportPoint(reward.masterId))
            shown.supportPoints += reward.number;
        else
            shown.icons.push_back(std::move(reward));
    }
    return shown;
}

RewardDecoration BattleRewards::DecorationOf(const RewardModel& reward)
{
    switch (reward.reasonId)
    {
    case REWARD_REASON_BATTLE_FIRST_CLEAR:
    case REWARD_REASON_MATERIAL_FIRST_CLEAR:
    case REWARD_REASON_EVENT_FIRST_CLEAR:
        return RewardDecoration::FIRST_CLEAR;
    case REWARD_REASON_BATTLE_MISSION_CLEAR:
    case REWARD_REASON_MATERIAL_MISSION_CLEAR:
        return RewardDecoration::MISSION_CLEAR;
    default:
        return RewardDecoration::NONE;
    }
}

// Takes the number of the first support point item in the store, and 0 if the player holds none.
int BattleRewards::HeldSupportPoints()
{
    for (const auto& item : Store<UserItem>().All())
        if (IsSupportPoint(item->itemId))
            return item->number;
    return 0;
}
