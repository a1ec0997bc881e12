#pragma once

#include "shell/popup/BasePopup.h"

class BaseText;

/// Asks whether a new player's names are right, and registers them.
class UserRegisterConfirmPopup : public BasePopup
{
public:
    static inline const LayoutOf<UserRegisterConfirmPopup> LAYOUT{LayoutPopupName::USER_REGISTER_CONFIRM_POPUP};

    Ptr<BaseText> _userName;
    Ptr<BaseText> _fullName;
    FIELDS(BasePopup, _userName, _fullName)

    /// True when the player is registered.
    static Task<bool> ShowUserRegisterConfirmPopup(std::string firstName, std::string lastName, std::string name);

    /// The new player could not be written to the device, and would be lost by the next start.
    static Task<> TellSaveFailed();

    void SetData(const std::string& firstName, const std::string& lastName, const std::string& name);

    Task<> OnClickPositive() override;

private:
    std::string _postFirstname;
    std::string _postLastname;
    std::string _postUserName;
};
