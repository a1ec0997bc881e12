/*
 * Declares the icon of one reward, whose marks and number are all set in one call from the values
 * in InitParam.
 */
#pragma once

#include "engine/base/Node.h"
#include "result/content/BattleRewards.h"

class IconUnitComponent;

/// A reward's icon with the mark of why it was given.
class InGameRewardUnit : public Component
{
public:
    struct InitParam
    {
        RewardModel reward;
        // Replaces the number inside the reward, so a caller that leaves it out passes 0 to the
        // icon.
        int count = 0;
        int cardExceedLevel = 0;
        RewardDecoration rewardDecoration = RewardDecoration::NONE;
        bool isGet = false;
    };

    Ptr<IconUnitComponent> _iconUnit;
    Ptr<Node> _firstClear;
    Ptr<Node> _missionClear;
    // Lit from the front, in the order STAR_1 to STAR_3.
    std::vector<Ptr<Node>> _starList;
    Ptr<Node> _getIcon;
    FIELDS(Component, _iconUnit, _firstClear, _missionClear, _starList, _getIcon)

    Task<> SetData(const InitParam& param);
};
