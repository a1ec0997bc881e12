#pragma once

#include "shell/popup/BasePopup.h"

/// What a player may need before logging in, or instead of it.
class TopMenuPopup : public BasePopup
{
public:
    static inline const LayoutOf<TopMenuPopup> LAYOUT{LayoutPopupName::TOP_MENU_POPUP};

    Task<> OnClickNews();
    Task<> OnClickDataTransfer();
    Task<> OnClickInquiry();
    Task<> OnClickCacheClear();
    Task<> OnClickUserDataDelete();
    Task<> OnClickDownload();
};
