/*
 * Lets the player edit three names and writes them into the shared Data. SetData fills and
 * subscribes the inputs; after that each change runs OnValueChange, which copies all three texts
 * and enables the positive button only while none is blank.
 */
#include "home/UserProfileUserNameChangePopup.h"

#include "core/util/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Utf8.h"
#include "engine/view/ui/TextInput.h"
#include "masterdata/tables/Message.h"
#include "shell/tooltip/YarboTooltipManager.h"

COMPONENT(UserProfileUserNameChangePopup)

namespace
{
constexpr int titleAtRegistration = 2001066;
constexpr int titleOfChange = 2001067;
constexpr int messageFillAll = 30000007;
} // namespace

void UserProfileUserNameChangePopup::SetData(std::shared_ptr<Data> data)
{
    _data = std::move(data);
    SetTitle(MessageMasterAccessor::GetMessage(_data->isInitialRegistration ? titleAtRegistration : titleOfChange));
    _noticeObj->SetActive(_data->isInitialRegistration);
    SetUp(_userNameInput, _data->userName, _userNameInputLimit);
    SetUp(_userLastNameInput, _data->userLastName, _userStoryNameInputLimit);
    SetUp(_userFirstNameInput, _data->userFirstName, _userStoryNameInputLimit);
    // Run once by hand, as the button state has to fit the first texts before anything is typed.
    OnValueChange();
}

void UserProfileUserNameChangePopup::SetUp(Ptr<TextInput> input, const std::string& text, int limit)
{
    // Set before the subscription below. Otherwise filling the first input would run OnValueChange
    // while the other two are not yet filled, and their texts would overwrite the names in _data.
    input->SetText(text);
    input->SetFilter(StringUtil::ValidateInput);
    Keep(input->onChange.Subscribe([this](const std::string&) { OnValueChange(); }));
    // Letters may still be chosen while they are written, so what is too long is cut only afterwards.
    Keep(input->onEndEdit.Subscribe(
        [input, limit](const std::string& written)
        {
            // With a limit of 5, seven written characters are cut to the first five. The count is
            // not in bytes, so five letters of three bytes each still fit.
            if (Utf8::Count(written) > limit)
                input->SetText(std::string(Utf8::First(written, limit)));
        }));
}

void UserProfileUserNameChangePopup::OnValueChange()
{
    _data->userName = _userNameInput->GetText();
    _data->userLastName = _userLastNameInput->GetText();
    _data->userFirstName = _userFirstNameInput->GetText();
    SetPositiveButtonEnable(!StringUtil::IsBlank(_data->userName) && !StringUtil::IsBlank(_data->userLastName) &&
                            !StringUtil::IsBlank(_data->userFirstName));
}

Task<> UserProfileUserNameChangePopup::OnClickPositiveDisabled()
{
    co_await YarboTooltipManager::Instance()->ShowPopTooltip(MessageMasterAccessor::GetMessage(messageFillAll));
}
