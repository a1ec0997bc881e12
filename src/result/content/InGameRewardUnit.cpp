#include "result/content/InGameRewardUnit.h"

#include "controls/icon/IconUnitComponent.h"
#include "engine/base/ComponentClass.h"

COMPONENT(InGameRewardUnit)

Task<> InGameRewardUnit::SetData(const InitParam& param)
{
    const RewardDecoration mark = param.rewardDecoration;
    _firstClear->SetActive(mark == RewardDecoration::FIRST_CLEAR);
    _missionClear->SetActive(mark == RewardDecoration::MISSION_CLEAR);
    for (int least = std::to_underlying(RewardDecoration::STAR_1); const Ptr<Node>& star : _starList)
        star->SetActive(std::to_underlying(mark) >= least++ && mark <= RewardDecoration::STAR_3);
    _getIcon->SetActive(param.isGet);

    const RewardModel& reward = param.reward;
    _iconUnit->SetStatusType(DisplayStatusType::MIN_STATUS);
    return _iconUnit->SetData({.rewardType = static_cast<Constants::RewardType>(reward.type),
                               .masterId = reward.masterId,
                               .count = param.count,
                               .cardExceedLevel = param.cardExceedLevel,
                               .eventId = reward.eventId,
                               .relationId = reward.relationId,
                               .campaignId = reward.campaignId});
}
