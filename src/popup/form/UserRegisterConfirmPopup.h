#pragma once

#include "shell/popup/BasePopup.h"

class BaseText;

/// Asks whether a new player's names are right, and registers them.
class UserRegisterConfirmPopup : public BasePopup
{
public:
    Ptr<BaseText> _userName;
    Ptr<BaseText> _fullName;
    FIELDS(BasePopup, _userName, _fullName)

    std::function<void()> callBackUserConfirm; // after the registration, however it went
    std::function<void()> callBackUserCancel;

    void SetData(const std::string& firstName, const std::string& lastName, const std::string& name);

    Task<> OnClickPositive() override;
    Task<> OnClickClose() override;

private:
    std::string _postFirstname;
    std::string _postLastname;
    std::string _postUserName;
};
