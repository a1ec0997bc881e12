#pragma once

#include "shell/popup/BasePopup.h"

/// Tells that the player cannot hold more of a reward. Its words stand in the layout.
class RewardMaxPopup : public BasePopup
{
public:
    static inline const LayoutOf<RewardMaxPopup> LAYOUT{LayoutPopupName::REWARD_MAX_POPUP};
};
