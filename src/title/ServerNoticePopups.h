#pragma once

#include "shell/popup/BasePopup.h"

class BaseText;

/// The server is being worked on.
class MaintenancePopup : public BasePopup
{
public:
    static inline const LayoutOf<MaintenancePopup> LAYOUT{LayoutPopupName::MAINTENANCE_POPUP};

    Ptr<BaseText> _message;
    Ptr<Node> _textDateTimeLabel;
    Ptr<BaseText> _textDateTime;
    FIELDS(BasePopup, _message, _textDateTimeLabel, _textDateTime)

    /// The text may bring a period after a "|".
    void SetData(int errorCode, const std::string& errorMessage);

    Task<> OnClickClose() override;

private:
    int _maintenanceCode = 0;
};

/// This version of the game is too old.
class UpdateAppPopup : public BasePopup
{
public:
    static inline const LayoutOf<UpdateAppPopup> LAYOUT{LayoutPopupName::UPDATE_APP_POPUP};

    Task<> OnClickPositive() override;
};

/// The game's data is newer than what this device has.
class UpdateResoucePopup : public BasePopup
{
public:
    static inline const LayoutOf<UpdateResoucePopup> LAYOUT{LayoutPopupName::UPDATE_RESOURCE_POPUP};

    Task<> OnClickPositive() override;
};
