/*
 * Fills the text popups of a profile and keeps their confirm button in step with the fields. Each
 * SetData hands its fields to SetUp, which fills them and subscribes to their changes, and then
 * calls OnValueChange once for the texts the popup opens with. From then on every change runs
 * OnValueChange again, where two of the popups also copy the texts out for their opener. The full
 * name popup takes its answer only on confirm, after a second popup has agreed.
 */
#include "home/profile/ProfileTextPopups.h"

#include "controls/text/BaseText.h"
#include "core/util/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Format.h"
#include "engine/base/Utf8.h"
#include "engine/view/ui/TextInput.h"
#include "masterdata/tables/Message.h"
#include "shell/tooltip/YarboTooltipManager.h"

// Call it once per field, since every call adds to the list that the blank check reads. The text
// is set before the subscriptions, so filling a field does not run OnValueChange while later
// fields still wait for their texts.
void UserProfileChangePopupBase::SetUp(Ptr<TextInput> input, const std::string& text, int limit)
{
    _inputs.push_back(input);
    input->SetText(text);
    // A field may run over several lines, but the text is one paragraph.
    input->SetFilter([](const std::string& written, int place, char32_t character)
                     { return character == '\n' ? U'\0' : StringUtil::ValidateInput(written, place, character); });
    Keep(input->onChange.Subscribe([this](const std::string&) { OnValueChange(); }));
    // Letters may still be chosen while they are written, so what is too long is cut only afterwards.
    Keep(input->onEndEdit.Subscribe(
        [input, limit](const std::string& written)
        {
            // Counted in characters, not bytes: with a limit of 5, a text of six characters is cut
            // to its first five, however many bytes they take.
            if (Utf8::Count(written) > limit)
                input->SetText(std::string(Utf8::First(written, limit)));
        }));
}

void UserProfileChangePopupBase::OnValueChange()
{
    // One blank field is enough to disable the button.
    SetPositiveButtonEnable(
        std::ranges::none_of(_inputs, [](const auto& input) { return StringUtil::IsBlank(input->GetText()); }));
}

Task<> UserProfileChangePopupBase::OnClickPositiveDisabled()
{
    co_await YarboTooltipManager::Instance()->ShowPopTooltip(Message(Msg::COMMON_TXT_INPUT_MISSING));
}

COMPONENT(UserProfileUserNameChangePopup)

void UserProfileUserNameChangePopup::SetData(std::shared_ptr<Data> data)
{
    _data = std::move(data);
    SetTitle(_data->isInitialRegistration ? Message(Msg::USER_NAME_REGISTRATION) : Message(Msg::USER_NAME_CHANGE));
    _noticeObj->SetActive(_data->isInitialRegistration);
    SetUp(_userNameInput, _data->userName, _userNameInputLimit);
    SetUp(_userLastNameInput, _data->userLastName, _userStoryNameInputLimit);
    SetUp(_userFirstNameInput, _data->userFirstName, _userStoryNameInputLimit);
    // It copies all three fields into the shared data, so it has to come after the last SetUp. Any
    // earlier and it would overwrite names that have not reached their fields yet.
    OnValueChange();
}

void UserProfileUserNameChangePopup::OnValueChange()
{
    _data->userName = _userNameInput->GetText();
    _data->userLastName = _userLastNameInput->GetText();
    _data->userFirstName = _userFirstNameInput->GetText();
    UserProfileChangePopupBase::OnValueChange();
}

COMPONENT(UserProfileFullNameChangePopup)

void UserProfileFullNameChangePopup::SetData(const Data& data)
{
    SetUp(_firstNameInput, data.firstName, _firstNameInputLimit);
    SetUp(_lastNameInput, data.lastName, _lastNameInputLimit);
    _firstNameLimitText->SetText("(" + Message(Msg::COMMON_LABEL_INPUT_LIMIT, _firstNameInputLimit) + ")");
    _lastNameLimitText->SetText("(" + Message(Msg::COMMON_LABEL_INPUT_LIMIT, _lastNameInputLimit) + ")");
    OnValueChange();
}

Task<> UserProfileFullNameChangePopup::OnClickPositive()
{
    // Stored before the question, so that the answer is ready when the popup closes. If the player
    // declines, this popup stays open and the next confirm overwrites it.
    _answer = {_firstNameInput->GetText(), _lastNameInput->GetText()};
    if (co_await Ask(UserProfileConfirmPopup::FULL_NAME, _answer.lastName + "　" + _answer.firstName))
        Close(true);
}

COMPONENT(UserProfileIntroductionChangePopup)

void UserProfileIntroductionChangePopup::SetData(const std::string& introduction)
{
    SetUp(_introductionInput, introduction, _introductionInputLimit);
    _limitText->SetText(Message(Msg::COMMON_LABEL_INTRODUCTION_LIMIT, _introductionInputLimit));
    OnValueChange();
}

void UserProfileIntroductionChangePopup::OnValueChange()
{
    // SetData runs this too, so GetAnswer returns the opening text when nothing was edited.
    _introduction = _introductionInput->GetText();
    UserProfileChangePopupBase::OnValueChange();
}

COMPONENT(UserProfileConfirmPopup)

void UserProfileConfirmPopup::SetData(const std::string& entered)
{
    _text->SetText(AsPlainText(entered));
}
