/*
 * Fills one reward icon: the decoration switches the marks around it, then the reward goes to the
 * icon unit, whose task is returned to the caller.
 */
#include "result/content/InGameRewardUnit.h"

#include "controls/icon/IconUnitComponent.h"
#include "engine/base/ComponentClass.h"

COMPONENT(InGameRewardUnit)

Task<> InGameRewardUnit::SetData(const InitParam& param)
{
    const RewardDecoration mark = param.rewardDecoration;
    _firstClear->SetActive(mark == RewardDecoration::FIRST_CLEAR);
    _missionClear->SetActive(mark == RewardDecoration::MISSION_CLEAR);
    // The threshold rises by one a star, so STAR_2, which is 3, against 2, 3 and 4 gives on, on,
    // off. The upper bound keeps MISSION_CLEAR, which is 5, from lighting them all.
    for (int least = std::to_underlying(RewardDecoration::STAR_1); const Ptr<Node>& star : _starList)
        star->SetActive(std::to_underlying(mark) >= least++ && mark <= RewardDecoration::STAR_3);
    _getIcon->SetActive(param.isGet);

    auto reward = DataConvertUtil::RewardData::Of(param.reward);
    reward.number = param.count;
    _iconUnit->SetStatusType(DisplayStatusType::MIN_STATUS);
    return _iconUnit->SetData(std::move(reward), {.cardExceedLevel = param.cardExceedLevel});
}
