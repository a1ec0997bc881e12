/*
 * Gives account popups their shared pieces: a password check, storing of the account, and a button
 * that follows the input fields. Attach ties the button to the fields, and Succeeds wraps a
 * service call so that a form can simply stop on false. CloseForNext leaves a short gap before
 * another popup.
 */
#include "title/account/AccountForm.h"

#include "core/util/StringUtil.h"
#include "engine/base/Utf8.h"
#include "engine/base/Wait.h"
#include "shell/YarboErrorManager.h"
#include "shell/YarboIndicatorManager.h"
#include "shell/YarboManager.h"
#include "shell/tooltip/YarboTooltipManager.h"

namespace
{
constexpr int shortestPassword = 8;
constexpr int longestPassword = 16;
constexpr double betweenPopups = 0.1667;
} // namespace

bool AccountForm::MeetsPasswordRule(const std::string& password, const std::string& confirmation)
{
    const int length = Utf8::Count(password);
    // Both bounds are inclusive: 8 and 16 characters pass, 7 and 17 fail, and eight spaces fail as
    // blank.
    return !StringUtil::IsBlank(password) && length >= shortestPassword && length <= longestPassword &&
           password == confirmation;
}

void AccountForm::Remember(DataTransferUserInfo account)
{
    // Copied here first, since the next line moves the account away.
    YarboManager::Instance()->dataTransferUserInfo = account;
    LocalSaveDataTransfer::Instance().SetData(std::move(account));
}

Task<> AccountForm::CloseForNext(BasePopup& popup)
{
    popup.Close(true);
    co_await Delay(betweenPopups);
}

void AccountForm::Attach(std::initializer_list<Ptr<TextInput>> inputs)
{
    for (const Ptr<TextInput>& input : inputs)
    {
        input->SetFilter(StringUtil::ValidateInput);
        Keep(input->onChange.Subscribe([this](const std::string&) { UpdatePositiveButton(); }));
    }
    UpdatePositiveButton();
}

bool AccountForm::IsFilled(const Ptr<TextInput>& input)
{
    return !StringUtil::IsBlank(input->GetText());
}

Task<bool> AccountForm::Succeeds(Task<> call)
{
    try
    {
        // Lives only inside the try, so the wait has ended before a handler reports the error.
        const YarboIndicatorManager::Wait wait;
        co_await call;
        // Also false when the popup went away during the wait.
        co_return Exists();
    }
    catch (const Cancelled&)
    {
        throw;
    }
    catch (const std::exception&)
    {
        YarboErrorManager::BackendErrorHandel(std::current_exception());
    }
    co_return false;
}

Task<> AccountForm::Tell(std::string text, bool autoClose)
{
    co_await YarboTooltipManager::Instance()->ShowPopTooltip(std::move(text), autoClose);
}
