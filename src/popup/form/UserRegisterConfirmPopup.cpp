#include "popup/form/UserRegisterConfirmPopup.h"

#include "api/client/YarboUserManager.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"

COMPONENT(UserRegisterConfirmPopup)

void UserRegisterConfirmPopup::SetData(const std::string& firstName, const std::string& lastName,
                                       const std::string& name)
{
    _postFirstname = firstName;
    _postLastname = lastName;
    _postUserName = name;
    _userName->SetText(name);
    _fullName->SetText(lastName + "　" + firstName);
}

Task<> UserRegisterConfirmPopup::OnClickPositive()
{
    SetPositiveButtonEnable(false); // a second press would register a second player
    co_await YarboUserManager::Register(_postFirstname, _postLastname, _postUserName);
    if (callBackUserConfirm)
        callBackUserConfirm();
    Close(true);
}

Task<> UserRegisterConfirmPopup::OnClickClose()
{
    if (callBackUserCancel)
        callBackUserCancel();
    return {};
}
