#pragma once

#include "shell/popup/BasePopup.h"

/// The last question before the player is deleted: on the server, on this device, and at the account service.
class UserDataDeleteConfirmPopup : public BasePopup
{
public:
    static inline const LayoutOf<UserDataDeleteConfirmPopup> LAYOUT{LayoutPopupName::USER_DATA_DELETE_CONFIRM_POPUP};
    /// Asks the same on a device whose player the server no longer knows; only the device forgets him then.
    static inline const LayoutOf<UserDataDeleteConfirmPopup> UNKNOWN_PLAYER_LAYOUT{
        "misc/prefabs/page/top/popup/unknownplayerpopup_prefab"};

    Task<> OnClickPositive() override;
};
