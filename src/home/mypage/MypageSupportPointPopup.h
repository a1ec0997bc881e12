#pragma once

#include "api/userdata/RewardModel.h"
#include "shell/popup/BasePopup.h"

class BaseText;
class IconBeforeAfterUnit;

/// Tells what the player's support card has earned with others.
class MypageSupportPointPopup : public BasePopup
{
public:
    static inline const LayoutOf<MypageSupportPointPopup> LAYOUT{LayoutPopupName::MYPAGE_SUPPORT_POINT_POPUP};
    static constexpr int SUPPORT_ID = 408001; // the item

    Ptr<BaseText> _message;
    Ptr<IconBeforeAfterUnit> _beforeAfter;
    FIELDS(BasePopup, _message, _beforeAfter)

    /// Those of the last reward that is support points; 0 when none is.
    static int PointsAmong(const std::vector<RewardModel>& rewards);

    /// The player holds them already.
    Task<> SetData(int point);
};
