#pragma once

#include "engine/view/ui/Image.h"
#include "shell/popup/BasePopup.h"

class BaseText;

/// Tells how a member's costume is unlocked. Picture and text stand in the layout.
class CostumeUnlockConditionPopup : public BasePopup
{
public:
    static inline const LayoutOf<CostumeUnlockConditionPopup> LAYOUT{LayoutPopupName::COSTUME_UNLOCK_CONDITION_POPUP};

    Ptr<Image> _photoImage;
    Ptr<BaseText> _description;
    FIELDS(BasePopup, _photoImage, _description)

    /// The same for every costume.
    Task<> SetData(int /*memberId*/, int /*costumeId*/) { return {}; }
};
