// What the menu's entry leads to: the player is linked to an e-mail account, or signs in to change it.

#include "api/endpoints/AccountRequests.h"
#include "controls/text/BaseText.h"
#include "core/util/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/tables/Message.h"
#include "shell/TransitionUtil.h"
#include "shell/YarboManager.h"
#include "shell/services/AccountService.h"
#include "shell/services/AppBackendManager.h"
#include "title/account/DataTransferResetPasswordPopup.h"

namespace
{

AccountService& Accounts()
{
    return *AccountService::current;
}

/// To the account that is signed in.
Task<bool> Link()
{
    // Sends the id of whoever is signed in at this moment, so a sign-in or a new account must come
    // first. A refused request gives false and does not throw.
    co_return (co_await LinkSocialConnectRequest().Post({.socialId = Accounts().UserId()})).ok;
}

/// Tells what was done, and shows the address.
class DataTransferChangeAccountFinishPopup : public BasePopup
{
public:
    static inline const LayoutOf<DataTransferChangeAccountFinishPopup> LAYOUT{
        LayoutPopupName::DATA_TRANSFER_CHANGE_ACCOUNT_FINISH_POPUP};

    Ptr<BaseText> _message;
    Ptr<BaseText> _email;
    FIELDS(BasePopup, _message, _email)

    void SetData(Msg::Id message)
    {
        _message->SetText(Message(message));
        // Reads the stored account rather than a parameter, so Remember must have run before this
        // popup opens.
        _email->SetText(AsPlainText(YarboManager::Instance()->dataTransferUserInfo.email));
    }
};

Task<> Finish(BasePopup& form, Msg::Id message)
{
    co_await AccountForm::CloseForNext(form);
    co_await OpenPopup<DataTransferChangeAccountFinishPopup>(message);
}

/// One in which a new password is written twice.
class NewPasswordForm : public AccountForm
{
public:
    Ptr<TextInput> inputFieldPassword;
    Ptr<TextInput> inputFieldConfirmPassword;
    Ptr<Node> passwordsDiffer; // says so
    FIELDS(BasePopup, inputFieldPassword, inputFieldConfirmPassword, passwordsDiffer)

protected:
    // Listens to the end of editing as well as to changes: an unfinished confirmation is tolerated
    // only while its field has the focus, so leaving the field must bring a new check even though
    // no text changed.
    void Started() override
    {
        for (const Ptr<TextInput>& input : {inputFieldPassword, inputFieldConfirmPassword})
            for (Event<std::string>* event : {&input->onChange, &input->onEndEdit})
                Keep(event->Subscribe([this](const std::string&) { ShowWhetherTheyDiffer(); }));
    }

    bool HasNewPassword() const
    {
        return MeetsPasswordRule(inputFieldPassword->GetText(), inputFieldConfirmPassword->GetText());
    }

private:
    void ShowWhetherTheyDiffer()
    {
        const std::string& password = inputFieldPassword->GetText();
        const std::string& again = inputFieldConfirmPassword->GetText();
        // With the password "abcd1234", a focused "abc" is a beginning of it and shows no warning,
        // while "abx" warns at once. If the player leaves the field at "abc", the warning appears.
        // An empty confirmation stays without one.
        const bool isBeingWritten = inputFieldConfirmPassword->IsFocused() && password.starts_with(again);
        passwordsDiffer->SetActive(!again.empty() && again != password && !isBeingWritten);
    }
};

// Makes an e-mail account, links it to the player and only then remembers it. When either step
// fails the popup stays open, and a second press can pick up the account that the first one made.
class DataTransferRegisterPopup : public NewPasswordForm
{
public:
    static inline const LayoutOf<DataTransferRegisterPopup> LAYOUT{LayoutPopupName::DATA_TRANSFER_REGISTER_POPUP};

    Ptr<TextInput> inputFieldEmail;
    FIELDS(NewPasswordForm, inputFieldEmail)

    void SetData() { Attach({inputFieldEmail, inputFieldPassword, inputFieldConfirmPassword}); }

    Task<> OnClickPositive() override
    {
        // Taken before the first wait, so the account that is created, linked and remembered is
        // one and the same, whatever is typed meanwhile.
        const DataTransferUserInfo account{inputFieldEmail->GetText(), inputFieldPassword->GetText()};
        // The order matters: Link needs the account's id, and it is skipped when the account could
        // not be had.
        if (!co_await Succeeds(CreateUserAccountWithEmailPassword(account)) || !co_await Link())
            co_return;
        Remember(account);
        co_await Finish(*this, Msg::ACCOUNT_LINKED);
    }

    Task<> OnClickPositiveDisabled() override
    {
        // Names the first obstacle only: a missing input, then a malformed address, then the
        // password. With all three filled, a valid address and a password of 7 characters, the
        // player reads the password rule.
        if (!IsFilled(inputFieldEmail) || !IsFilled(inputFieldPassword) || !IsFilled(inputFieldConfirmPassword))
            return Tell(Message(Msg::COMMON_TXT_INPUT_MISSING));
        return Tell(Message(HasValidEmail() ? Msg::ACCOUNT_PASSWORD_RULE : Msg::ACCOUNT_EMAIL_INVALID));
    }

private:
    bool HasValidEmail() const { return StringUtil::IsValidEmail(inputFieldEmail->GetText()); }

    bool IsComplete() const override { return HasValidEmail() && HasNewPassword(); }

    /// An earlier try may have made the account and failed to link it. That one serves, or its address were lost.
    static Task<> CreateUserAccountWithEmailPassword(DataTransferUserInfo account)
    {
        try
        {
            co_return co_await Accounts().CreateUser(account.email, account.password);
        }
        catch (const AccountException& refusal)
        {
            // Other refusals go on to Succeeds, which reports them. An address in use leaves the
            // handler instead, because C++ allows no co_await inside a catch block.
            if (refusal.ErrorCode != AccountError::EmailInUse)
                throw;
        }
        // Raises the same refusal again when the account cannot be taken up, so the player is told
        // that the address is in use.
        if (!co_await IsOwnAndUnlinked(account))
            throw AccountException(AccountError::EmailInUse);
    }

    // Signing in with the same password shows that the account is the player's own, and an empty
    // user id in the answer shows that no player hangs on it. On success the account stays signed
    // in, which Link relies on afterwards.
    static Task<bool> IsOwnAndUnlinked(DataTransferUserInfo account)
    {
        // Only a refusal by the account service counts as "not own"; another kind of exception
        // passes through to Succeeds.
        try
        {
            co_await Accounts().SignIn(account.email, account.password);
        }
        catch (const AccountException&)
        {
            co_return false;
        }
        const auto link = co_await LinkSocialGetRequest().Post({.socialId = Accounts().UserId()});
        // A failed request counts as linked, so an account of unknown state is not taken up.
        co_return link.ok && link->link_transfer_after.user.id.empty();
    }
};

class DataTransferChangeMailPopup : public AccountForm
{
public:
    static inline const LayoutOf<DataTransferChangeMailPopup> LAYOUT{LayoutPopupName::DATA_TRANSFER_CHANGE_EMAIL_POPUP};

    Ptr<TextInput> inputFieldEmail;
    Ptr<BaseText> email; // as it is now
    FIELDS(BasePopup, inputFieldEmail, email)

    void SetData()
    {
        Attach({inputFieldEmail});
        email->SetText(AsPlainText(Accounts().Email()));
    }

    Task<> OnClickPositive() override
    {
        // A copy, so that the address sent to the service is also the one remembered after the
        // wait.
        const std::string address = inputFieldEmail->GetText();
        if (!co_await Succeeds(Accounts().ChangeEmail(address)))
            co_return;
        // This form asks for no password, so the stored one is carried over. The login popup has
        // stored it before the way here opens.
        Remember({address, YarboManager::Instance()->dataTransferUserInfo.password});
        co_await Finish(*this, Msg::ACCOUNT_CHANGED);
    }

    Task<> OnClickPositiveDisabled() override { return Tell(Message(Msg::ACCOUNT_EMAIL_RULE), false); }

private:
    bool IsComplete() const override { return StringUtil::IsValidEmail(inputFieldEmail->GetText()); }
};

// The counterpart to the change of address: here the password comes from the form and the address
// from the service, and both are stored together again.
class DataTransferChangePasswordPopup : public NewPasswordForm
{
public:
    static inline const LayoutOf<DataTransferChangePasswordPopup> LAYOUT{
        LayoutPopupName::DATA_TRANSFER_CHANGE_PASSWORD_POPUP};

    Ptr<BaseText> _email;
    FIELDS(NewPasswordForm, _email)

    void SetData()
    {
        Attach({inputFieldPassword, inputFieldConfirmPassword});
        _email->SetText(AsPlainText(Accounts().Email()));
    }

    Task<> OnClickPositive() override
    {
        const std::string password = inputFieldPassword->GetText();
        if (!co_await Succeeds(Accounts().ChangePassword(password)))
            co_return;
        // Stored only after the service has accepted the change, so a refused password never
        // replaces the one that still works.
        Remember({Accounts().Email(), password});
        co_await Finish(*this, Msg::ACCOUNT_CHANGED);
    }

    Task<> OnClickPositiveDisabled() override { return Tell(Message(Msg::ACCOUNT_PASSWORD_RULE), false); }

private:
    bool IsComplete() const override { return HasNewPassword(); }
};

/// Stays beneath the popups that it opens.
class DataTransferChangeAccountSelectPopup : public BasePopup
{
public:
    static inline const LayoutOf<DataTransferChangeAccountSelectPopup> LAYOUT{
        LayoutPopupName::DATA_TRANSFER_CHANGE_ACCOUNT_SELECT_POPUP};

    Task<> OnClickChangeEmail() { co_await OpenPopup<DataTransferChangeMailPopup>(); }
    Task<> OnClickChangePassword() { co_await OpenPopup<DataTransferChangePasswordPopup>(); }
};

// Signs in and then takes one of three ways. A player linked to another account is told so and
// stays here; one linked to this account goes on to the choice of changes; one not linked yet is
// linked now.
class DataTransferLoginPopup : public AccountForm
{
public:
    static inline const LayoutOf<DataTransferLoginPopup> LAYOUT{LayoutPopupName::DATA_TRANSFER_LOGIN_POPUP};

    Ptr<TextInput> inputFieldEmail;
    Ptr<TextInput> inputFieldPassword;
    FIELDS(BasePopup, inputFieldEmail, inputFieldPassword)

    void SetData() { Attach({inputFieldEmail, inputFieldPassword}); }

    Task<> OnClickPositive() override
    {
        const DataTransferUserInfo account{inputFieldEmail->GetText(), inputFieldPassword->GetText()};
        // The list of links is requested after the sign-in and before the store is read, so the
        // comparison below has both ids at hand.
        if (!co_await Succeeds(Accounts().SignIn(account.email, account.password)) ||
            !(co_await LinkSocialListRequest().Post({})).ok)
            co_return;
        const auto& link = Store<UserSocialLink>();
        // Must come before the next check, which then needs no comparison: a player linked to
        // account A who signs in as B ends here, so whoever is still linked below is linked to A
        // and signed in as A.
        if (link.IsLinked() && link.GetSocialId() != Accounts().UserId())
            co_return co_await Tell(Message(Msg::ACCOUNT_OF_SOMEBODY_ELSE));
        if (link.IsLinked())
        {
            // Comes before the choice of changes, because the change of address takes the password
            // from what is stored here.
            Remember(account);
            co_await CloseForNext(*this);
            co_await OpenPopup<DataTransferChangeAccountSelectPopup>();
            co_return;
        }
        Close(true);
        if (!co_await Link())
            co_return;
        // Reached only once the link stands; the popup that follows shows the address stored here.
        Remember(account);
        co_await OpenPopup<DataTransferChangeAccountFinishPopup>(Msg::ACCOUNT_LINKED);
    }

    Task<> OnClickPositiveDisabled() override { return Tell(Message(Msg::ACCOUNT_NOT_FOUND)); }
    Task<> OnClickResetPassword() { co_await OpenPopup<DataTransferResetPasswordPopup>(); }

private:
    bool IsComplete() const override { return IsFilled(inputFieldEmail) && IsFilled(inputFieldPassword); }
};

// The link decides the first popup: a linked player must sign in before changing anything, another
// one registers. If the links cannot be fetched, nothing opens and no click is logged.
Task<> ShowDataTransferPopup()
{
    if (!(co_await LinkSocialListRequest().Post({})).ok)
        co_return;
    if (Store<UserSocialLink>().IsLinked())
        co_await OpenPopup<DataTransferLoginPopup>();
    else
        co_await OpenPopup<DataTransferRegisterPopup>();
    AppBackendManager::Instance().LogActionMenuClick("data_transfer");
}

} // namespace

// Methods named beside a class are its own click handlers; the overrides of BasePopup are not
// listed.
COMPONENT(DataTransferChangeAccountFinishPopup)
COMPONENT(DataTransferRegisterPopup)
COMPONENT(DataTransferChangeMailPopup)
COMPONENT(DataTransferChangePasswordPopup)
COMPONENT(DataTransferChangeAccountSelectPopup, OnClickChangeEmail, OnClickChangePassword)
COMPONENT(DataTransferLoginPopup, OnClickResetPassword)
FILL_DOOR(showDataTransferPopup, &ShowDataTransferPopup)
