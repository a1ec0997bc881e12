#include "popup/form/UserRegisterConfirmPopup.h"

#include "api/client/YarboUserManager.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"

COMPONENT(UserRegisterConfirmPopup)

Task<bool> UserRegisterConfirmPopup::ShowUserRegisterConfirmPopup(std::string firstName, std::string lastName,
                                                                  std::string name)
{
    return Ask<UserRegisterConfirmPopup>(firstName, lastName, name);
}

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
    Close(co_await YarboUserManager::Register(_postFirstname, _postLastname, _postUserName));
}
