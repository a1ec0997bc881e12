#pragma once

#include "shell/popup/BasePopup.h"

// All that these say stands in their layouts. No page opens them.

class LevelUpConfirmPopup final : public BasePopup
{
public:
    static inline const LayoutOf<LevelUpConfirmPopup> LAYOUT{
        "misc/prefabs/page/card_detail/popup/levelupconfirmpopup_prefab"};
};

class AutoSkillPopup final : public BasePopup
{
public:
    static inline const LayoutOf<AutoSkillPopup> LAYOUT{LayoutPopupName::MEMORY_AUTO_SKILL_CHECK};
};
