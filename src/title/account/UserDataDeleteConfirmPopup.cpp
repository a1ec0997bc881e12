/*
 * Deletes the player for good once he confirms. The server is asked first; the device forgets him
 * only when it has agreed or did not know him, and the account at the account service goes last.
 * Whatever fails before `ForgetPlayer` therefore leaves the device as it was.
 */
#include "title/account/UserDataDeleteConfirmPopup.h"

#include "api/client/YarboUserManager.h"
#include "api/endpoints/AccountRequests.h"
#include "api/localsave/LocalSavePlayerInfo.h"
#include "api/localsave/LocalSaveUser.h"
#include "api/localsave/LocalSaveUtil.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Log.h"
#include "shell/YarboIndicatorManager.h"
#include "shell/YarboInitialStatusManager.h"
#include "shell/YarboManager.h"
#include "shell/popup/MessagePopup.h"
#include "shell/services/AccountService.h"
#include "title/account/AccountForm.h"

COMPONENT(UserDataDeleteConfirmPopup)

namespace
{

void ForgetPlayer()
{
    LocalSavePlayerInfo::Reset();
    LocalSaveUtil::ResetUserLocalSave();
    ServerData::Reset();
    YarboInitialStatusManager::Instance().isEnvironmentPrepared = false;
    LocalSaveUser::Reset();
    LocalSaveUser::Instance().SaveUserData("", "");
}

/// When that fails, the device goes on remembering the account.
Task<> DeleteTransferAccount()
{
    // A copy, because the function suspends twice and clears the shared field at its end.
    const DataTransferUserInfo account = YarboManager::Instance()->dataTransferUserInfo;
    if (account.email.empty())
        co_return;
    try
    {
        const YarboIndicatorManager::Wait wait;
        // `DeleteUser` names no account: it acts on the one signed in here, so the order is fixed.
        co_await AccountService::current->SignIn(account.email, account.password);
        co_await AccountService::current->DeleteUser();
        LocalSaveDataTransfer::Reset();
        YarboManager::Instance()->dataTransferUserInfo = {};
    }
    catch (const std::runtime_error& error)
    {
        LogWarning("the e-mail account stays: {}", error.what());
    }
}

} // namespace

Task<> UserDataDeleteConfirmPopup::OnClickPositive()
{
    if (!YarboUserManager::IsRegistered())
        co_return Close(true);
    const bool isKnown = co_await YarboUserManager::CrateSession();
    // On a refusal the popup stays open and nothing local has been touched.
    if (isKnown && !(co_await UserDataDeleteRequest().Post({})).ok)
        co_return;
    ForgetPlayer();
    if (!isKnown)
    {
        // This path leaves out `DeleteTransferAccount`: the account itself stays, and only the
        // form forgets it.
        AccountForm::Remember({}); // with that e-mail account he may go on playing elsewhere
        co_return Close(true);
    }
    co_await DeleteTransferAccount();
    Close(true);
    co_await MessagePopup::ShowSimpleMessagePopup({.title = Message(Msg::ACCOUNT_DELETED_TITLE),
                                                   .message = Message(Msg::ACCOUNT_DELETED),
                                                   .buttons = MessagePopup::ShowButtonType::CLOSE_BUTTON,
                                                   .negativeName = Message(Msg::COMMON_LABEL_CLOSE)});
}
