#pragma once

#include "shell/popup/BasePopup.h"

/// The last question before the player is deleted: on the server, on this device, and at the account service.
class UserDataDeleteConfirmPopup : public BasePopup
{
public:
    static inline const LayoutOf<UserDataDeleteConfirmPopup> LAYOUT{LayoutPopupName::USER_DATA_DELETE_CONFIRM_POPUP};

    Task<> OnClickPositive() override;
};
