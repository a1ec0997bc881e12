/*
 * Shows a new player's names and registers them on a yes. SetData keeps the names as given for
 * Register and puts plain-text forms on the screen. If the save to the device fails, the popup
 * tells so and stays open.
 */
#include "popup/form/UserRegisterConfirmPopup.h"

#include "api/client/YarboUserManager.h"
#include "controls/text/BaseText.h"
#include "core/corelib/LocalSaveSingleton.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/tables/Message.h"
#include "shell/popup/MessagePopup.h"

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
    // Just the labels get the converted text, so what is registered stays as it was entered.
    _userName->SetText(AsPlainText(name));
    _fullName->SetText(AsPlainText(lastName + "　" + firstName));
}

Task<> UserRegisterConfirmPopup::OnClickPositive()
{
    try
    {
        // Close receives the result of Register, so a false closes the popup too, with false as
        // the answer.
        co_return Close(co_await YarboUserManager::Register(_postFirstname, _postLastname, _postUserName));
    }
    catch (const LocalSaveError&)
    {
    }
    // Stands behind the try block because C++ does not allow co_await inside a catch handler.
    co_await TellSaveFailed(); // the next press only saves again
}

Task<> UserRegisterConfirmPopup::TellSaveFailed()
{
    co_await Ask<MessagePopup>(
        {.message = Message(Msg::COMMON_SAVE_FAILED), .buttons = MessagePopup::ShowButtonType::CONFIRM_BUTTON});
}
