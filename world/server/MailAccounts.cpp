#include "world/server/MailAccounts.h"

#include "core/corelib/CryptoUtil.h"
#include "core/corelib/Hex.h"
#include "core/util/StringUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Utf8.h"
#include "world/server/World.h"
#include "world/server/shared/Time.h"

#include <fstream>
#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

namespace server
{

namespace
{

constexpr int signInSeconds = 10 * 60;
constexpr int resetCodeSeconds = 60 * 60;
constexpr int wrongPasswordsUntilLock = 5;
constexpr int lockSeconds = 5 * 60;
constexpr int shortestPassword = 8;
constexpr std::size_t longestEmail = 254;

/// Ends an operation. Unlike a Refusal it undoes nothing: wrong passwords are counted.
void Demand(bool holds, AccountError otherwise)
{
    if (!holds)
        throw otherwise;
}

/// Whether the time has not come yet that was set so many seconds ahead.
bool IsAhead(const Call& call, const std::string& time, int seconds)
{
    return call.now < Date(time) && !IsOfWrongClock(call, Date(time).AddSeconds(-seconds));
}

std::string NewSecret()
{
    std::string bytes(16, '\0');
    if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), static_cast<int>(bytes.size())) != 1)
        throw std::runtime_error("there are no random bytes");
    return Hex::Encode(bytes);
}

std::string Scrypt(const std::string& password, const std::string& salt)
{
    constexpr std::uint64_t cost = 1 << 15, blockSize = 8, lanes = 1, mostMemory = 64 << 20;
    std::string hash(32, '\0');
    if (EVP_PBE_scrypt(password.data(), password.size(), reinterpret_cast<const unsigned char*>(salt.data()),
                       salt.size(), cost, blockSize, lanes, mostMemory, reinterpret_cast<unsigned char*>(hash.data()),
                       hash.size()) != 1)
        throw std::runtime_error("a password cannot be hashed");
    return Hex::Encode(hash);
}

bool HasPassword(const MailAccount& account, const std::string& password)
{
    const std::string hash = Scrypt(password, account.salt);
    return hash.size() == account.passwordHash.size() &&
           CRYPTO_memcmp(hash.data(), account.passwordHash.data(), hash.size()) == 0;
}

void SetPassword(MailAccount& account, const std::string& password)
{
    Demand(!password.empty(), AccountError::MissingPassword);
    Demand(Utf8::Count(password) >= shortestPassword, AccountError::WeakPassword);
    account.salt = NewSecret();
    account.passwordHash = Scrypt(password, account.salt);
    account.resetCodeHash.clear();
}

/// Null when nobody has the address. Capitals make no difference.
MailAccount* WithEmail(Call& call, const std::string& email)
{
    Demand(!email.empty(), AccountError::MissingEmail);
    const bool isOneLine = std::ranges::none_of(email, [](unsigned char c) { return c < ' '; });
    Demand(email.size() <= longestEmail && isOneLine && StringUtil::IsValidEmail(email), AccountError::InvalidEmail);
    const auto small = [](unsigned char c) { return std::tolower(c); };
    for (MailAccount& account : MailAccounts::All(call))
        if (std::ranges::equal(account.email, email, {}, small, small))
            return &account;
    return nullptr;
}

MailAccount& SignedIn(Call& call, const std::string& token)
{
    MailAccount* account = FindRow(MailAccounts::All(call), &MailAccount::tokenHash, CryptoUtil::Sha256(token));
    Demand(account, AccountError::NotSignedIn);
    Demand(account->HasJustSignedIn(call), AccountError::RecentSignInRequired);
    return *account;
}

AccountAnswer User(const MailAccount& account, const std::string& token)
{
    return {.userId = account.id, .email = account.email, .token = token};
}

AccountAnswer Admit(Call& call, MailAccount& account)
{
    const std::string token = NewSecret();
    account.tokenHash = CryptoUtil::Sha256(token);
    account.signedInUntil = call.now.AddSeconds(signInSeconds).Format();
    account.wrongPasswords = 0;
    return User(account, token);
}

// ---- The operations ----

AccountAnswer Create(Call& call, const AccountPost& post)
{
    Demand(!WithEmail(call, post.email), AccountError::EmailInUse);
    MailAccount account{.id = NewSecret(), .email = post.email};
    SetPassword(account, post.password);
    return Admit(call, MailAccounts::All(call).emplace_back(account));
}

AccountAnswer SignIn(Call& call, const AccountPost& post)
{
    MailAccount* account = WithEmail(call, post.email);
    Demand(!post.password.empty(), AccountError::MissingPassword);
    Demand(account, AccountError::UserNotFound);
    Demand(!IsAhead(call, account->lockedUntil, lockSeconds), AccountError::TooManyRequests);
    if (HasPassword(*account, post.password))
        return Admit(call, *account);
    if (++account->wrongPasswords % wrongPasswordsUntilLock == 0)
        account->lockedUntil = call.now.AddSeconds(lockSeconds).Format();
    throw AccountError::WrongPassword;
}

AccountAnswer ChangeEmail(Call& call, const AccountPost& post)
{
    MailAccount& account = SignedIn(call, post.token);
    const MailAccount* holder = WithEmail(call, post.email);
    Demand(!holder || holder == &account, AccountError::EmailInUse);
    account.email = post.email;
    account.resetCodeHash.clear(); // it went to the former address
    return User(account, post.token);
}

AccountAnswer ChangePassword(Call& call, const AccountPost& post)
{
    MailAccount& account = SignedIn(call, post.token);
    SetPassword(account, post.password);
    return User(account, post.token);
}

AccountAnswer Delete(Call& call, const AccountPost& post)
{
    const std::string id = SignedIn(call, post.token).id;
    std::erase_if(MailAccounts::All(call), [&](const MailAccount& account) { return account.id == id; });
    return {};
}

AccountAnswer SendResetMail(Call& call, const AccountPost& post, const std::string& address)
{
    MailAccount* account = WithEmail(call, post.email);
    Demand(account, AccountError::UserNotFound);
    const std::string code = NewSecret();
    account->resetCodeHash = CryptoUtil::Sha256(code);
    account->resetUntil = call.now.AddSeconds(resetCodeSeconds).Format();

    std::ofstream mails(call.world.folders.data + "/mail.txt", std::ios::app);
    mails << fmt::format("To: {}\nDate: {}\nSubject: パスワードの再設定\n\n"
                         "1時間以内に次のページを開いて、新しいパスワードを決めてください。\n"
                         "{}/account/reset?code={}\n\n",
                         account->email, call.now.Format(), address, code);
    if (!mails.flush())
        throw std::runtime_error("the mail cannot be written");
    return {};
}

/// Whoever was signed in with the former password is so no longer.
AccountAnswer ResetPassword(Call& call, const AccountPost& post)
{
    MailAccount* account =
        FindRow(MailAccounts::All(call), &MailAccount::resetCodeHash, CryptoUtil::Sha256(post.token));
    Demand(account && IsAhead(call, account->resetUntil, resetCodeSeconds), AccountError::InvalidResetCode);
    SetPassword(*account, post.password);
    account->tokenHash = account->signedInUntil = account->lockedUntil = "";
    account->wrongPasswords = 0;
    return {};
}

} // namespace

bool MailAccount::HasJustSignedIn(const Call& call) const
{
    return IsAhead(call, signedInUntil, signInSeconds);
}

std::vector<MailAccount>& MailAccounts::All(Call& call)
{
    return call.SharedState<MailAccounts>().accounts;
}

AccountAnswer MailAccounts::Answer(Call& call, std::string_view operation, const AccountPost& post,
                                   const std::string& address)
try
{
    if (operation == "create")
        return Create(call, post);
    if (operation == "sign-in")
        return SignIn(call, post);
    if (operation == "change-email")
        return ChangeEmail(call, post);
    if (operation == "change-password")
        return ChangePassword(call, post);
    if (operation == "delete")
        return Delete(call, post);
    if (operation == "send-reset")
        return SendResetMail(call, post, address);
    if (operation == "reset")
        return ResetPassword(call, post);
    throw std::runtime_error("the account service has no such operation");
}
catch (AccountError error)
{
    return {.errorCode = static_cast<int>(error)};
}

std::string MailAccounts::ResetPage(std::optional<AccountError> outcome)
{
    // The form goes back to the page's own address, which holds the code.
    const char* content = R"(<form method="post"><label>新しいパスワード（8〜16文字）
        <input type="password" name="password" minlength="8" maxlength="16" required></label>
        <button>変更する</button></form>)";
    if (outcome == AccountError::None)
        content = "<p>パスワードを変更しました。ゲームに戻ってログインしてください。</p>";
    else if (outcome == AccountError::InvalidResetCode)
        content = "<p>このリンクは使えません。もう一度メールを送ってください。</p>";
    return fmt::format(R"(<!doctype html><html lang="ja"><meta charset="utf-8"><title>{0}</title><h1>{0}</h1>{1})",
                       "パスワードの再設定", content);
}

} // namespace server
