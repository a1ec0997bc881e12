#pragma once

#include "shell/popup/BasePopup.h"

class BaseText;
class IconUnitComponent;

/// Asks whether items are to be used, and shows what is left of them then. With too few it takes no yes.
class UseItemConfirmPopup : public BasePopup
{
public:
    static inline const LayoutOf<UseItemConfirmPopup> LAYOUT{LayoutPopupName::USE_ITEM_CONFIRM_POPUP};

    struct Data
    {
        std::string message;
        int itemId = 0;
        int useNum = 0;
    };

    Ptr<BaseText> _topMessageText;
    Ptr<IconUnitComponent> _itemIcon;
    Ptr<BaseText> _beforeNumText;
    Ptr<BaseText> _afterNumText;
    FIELDS(BasePopup, _topMessageText, _itemIcon, _beforeNumText, _afterNumText)

    static Task<bool> ShowUseItemConfirmPopup(Data data) { return Ask<UseItemConfirmPopup>(std::move(data)); }

    void SetData(const Data& data);

    Task<> OnClickPositiveDisabled() override;
};
