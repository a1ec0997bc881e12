/*
 * Moves an existing player onto this device. The popups follow one another: a warning if the
 * device already has a player, the sign-in, a look at the player found, and the takeover. Nothing
 * on the device is replaced until the server has answered the transfer with a player and a key.
 * After that the local data is wiped, the new identity is written, and header and notifications
 * are set up again.
 */
#include "title/account/TopDataTransfer.h"

#include "api/client/YarboUserManager.h"
#include "api/endpoints/AccountRequests.h"
#include "api/localsave/LocalSaveDeviceInfo.h"
#include "api/localsave/LocalSaveUtil.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Log.h"
#include "engine/base/Wait.h"
#include "masterdata/tables/Message.h"
#include "shell/YarboInitialStatusManager.h"
#include "shell/header/YarboHeaderManager.h"
#include "shell/notice/YarboNotificationManager.h"
#include "shell/services/AccountService.h"
#include "title/account/DataTransferResetPasswordPopup.h"

namespace
{

/// Good news stand in the usual colour, all else in that of a warning.
class DataTransferCautionPopup : public BasePopup
{
public:
    static inline const LayoutOf<DataTransferCautionPopup> LAYOUT{LayoutPopupName::DATA_TRANSFER_CAUTION_POPUP};

    Ptr<BaseText> _message;
    FIELDS(BasePopup, _message)

    void SetData(Msg::Id message)
    {
        _message->SetText(Message(message));
        if (message == Msg::ACCOUNT_TRANSFERRED || message == Msg::ACCOUNT_RESET_MAIL_SENT)
            _message->SetFontColor(YarboConfig::FontColorType::black1);
    }
};

/// Shows who would be taken over, and does it.
class TopDataTransferShowPlayerInfoPopup : public BasePopup
{
public:
    static inline const LayoutOf<TopDataTransferShowPlayerInfoPopup> LAYOUT{
        LayoutPopupName::DATA_TRANSFER_TOP_PLAYER_INFO_POPUP};

    Ptr<BaseText> _playerId;
    Ptr<BaseText> _userName;
    FIELDS(BasePopup, _playerId, _userName)

    void SetData(const std::string& playerId, const std::string& userName, DataTransferUserInfo account)
    {
        _playerId->SetText(AsPlainText(playerId));
        _userName->SetText(AsPlainText(userName));
        // Kept until the player confirms, because the takeover stores it after wiping the local
        // save.
        _account = std::move(account);
    }

    Task<> OnClickPositive() override
    {
        const auto transfer =
            co_await LinkSocialTransferRequest().Post({.socialId = AccountService::current->UserId()});
        if (!transfer.ok)
            co_return;
        if (transfer->user.id.empty() || transfer.common.authorizationKey.empty())
            throw std::runtime_error("the answer hands no player over"); // before the device's own is gone
        // No wait lies inside this call, so no other coroutine on this thread sees the device
        // between two players.
        Become(transfer->user, transfer.common.authorizationKey, transfer.guid);
        co_await OpenPopup<DataTransferCautionPopup>(Msg::ACCOUNT_TRANSFERRED);

        YarboHeaderManager::Instance()->DestroyHeader();
        co_await NextFrame();
        co_await YarboHeaderManager::Instance()->InitializeHeader();
        co_await YarboNotificationManager::Instance()->Initialize();
        Close(true);
    }

private:
    /// Of all that the device knew, only its own id stays.
    void Become(const UserModel& user, const std::string& authorizationKey, const std::string& guid) const
    {
        // Copied out before the wipe, which would take it along.
        const std::string deviceId = LocalSaveDeviceInfo::Instance().deviceId;
        ServerData::Reset();
        LocalSaveUtil::TruncateDataBase();
        LocalSaveDeviceInfo::Instance().deviceId = deviceId; // is saved with the identity
        // Has to follow the wipe, or the account just stored would be lost with the old data.
        AccountForm::Remember(_account);
        YarboInitialStatusManager::Instance().isEnvironmentPrepared = false; // the volumes are still those of who left
        try
        {
            // A failed save is only logged and the takeover goes on, since the server has already
            // handed the player over.
            YarboUserManager::SetRegisterInfo(user.id, authorizationKey, guid);
        }
        catch (const LocalSaveError& error)
        {
            LogWarning("the player is not saved yet, the login tries again: {}", error.what());
        }
        // Comes after the reset of the server data, which would otherwise clear the new player
        // too.
        Store<UserInfo>().Update(user);
    }

    DataTransferUserInfo _account;
};

class TopDataTransferInputPopup : public AccountForm
{
public:
    static inline const LayoutOf<TopDataTransferInputPopup> LAYOUT{LayoutPopupName::DATA_TRANSFER_TOP_INPUT_POPUP};

    Ptr<TextInput> inputFieldEmail;
    Ptr<TextInput> inputFieldPassword;
    FIELDS(BasePopup, inputFieldEmail, inputFieldPassword)

    void SetData() { Attach({inputFieldEmail, inputFieldPassword}); }

    Task<> OnClickPositive() override
    {
        return SignInWithEmailPassword({inputFieldEmail->GetText(), inputFieldPassword->GetText()});
    }
    Task<> OnClickPositiveDisabled() override { return Tell(Message(Msg::COMMON_TXT_INPUT_MISSING)); }
    Task<> OpenResetPassword() { co_await OpenPopup<DataTransferResetPasswordPopup>(); }

private:
    bool IsComplete() const override { return IsFilled(inputFieldEmail) && IsFilled(inputFieldPassword); }

    // Takes the account by value: the caller passes a temporary that is gone once the task is
    // returned, while this coroutine still needs it after its waits.
    Task<> SignInWithEmailPassword(DataTransferUserInfo account)
    {
        if (!co_await Succeeds(AccountService::current->SignIn(account.email, account.password)))
            co_return;
        const auto link = co_await LinkSocialGetRequest().Post({.socialId = AccountService::current->UserId()});
        if (!link.ok)
            co_return;
        // Refers into the answer, which lives as long as this coroutine, so the id and name are
        // still valid after the popup has closed.
        const UserModel& user = link->link_transfer_after.user;
        // The sign-in was right but no player is linked to the account; the form stays open for
        // another one.
        if (user.id.empty())
            co_return co_await Tell(Message(Msg::ACCOUNT_NO_GAME_DATA));
        co_await CloseForNext(*this);
        co_await OpenPopup<TopDataTransferShowPlayerInfoPopup>(user.id, user.nickName, account);
    }
};

/// Warns that the device's own player will be gone from it.
class TopDataTransferMessagePopup : public BasePopup
{
public:
    static inline const LayoutOf<TopDataTransferMessagePopup> LAYOUT{LayoutPopupName::DATA_TRANSFER_TOP_MESSAGE_POPUP};

    // The warning changes nothing itself; the player can still turn back at the sign-in or before
    // confirming.
    Task<> OnClickPositive() override
    {
        co_await AccountForm::CloseForNext(*this);
        co_await OpenPopup<TopDataTransferInputPopup>();
    }
};

} // namespace

COMPONENT(DataTransferCautionPopup)
COMPONENT(TopDataTransferShowPlayerInfoPopup)
COMPONENT(TopDataTransferInputPopup, OpenResetPassword)
COMPONENT(TopDataTransferMessagePopup)

Task<> ShowTopDataTransfer()
{
    // A device without a player has nothing to lose, so the warning is skipped.
    if (YarboUserManager::IsRegistered())
        co_await OpenPopup<TopDataTransferMessagePopup>();
    else
        co_await OpenPopup<TopDataTransferInputPopup>();
}
