#pragma once

#include "api/client/AccountProtocol.h"

namespace server
{

class Call;

struct MailAccount : Record
{
    std::string id; // what the game sends as "socialId"
    std::string email;
    std::string salt, passwordHash;
    std::string playerId; // who is linked to it; he may have been deleted since

    std::string tokenHash, signedInUntil; // of the last sign-in
    int wrongPasswords = 0;               // in a row
    std::string lockedUntil;
    std::string resetCodeHash, resetUntil; // of the last reset mail
    FIELDS(Record, id, email, salt, passwordHash, playerId, tokenHash, signedInUntil, wrongPasswords, lockedUntil,
           resetCodeHash, resetUntil)

    /// Only so long may it be changed, be linked, or hand its player over.
    bool HasJustSignedIn(const Call& call) const;
};

/// The service of e-mail accounts, which on a phone is the platform's. Its mails go into "mail.txt" in the data folder.
struct MailAccounts : Record
{
    static constexpr const char* Name = "mail-accounts";
    std::vector<MailAccount> accounts;
    FIELDS(Record, accounts)

    static std::vector<MailAccount>& All(Call& call);

    /// Carries out "account/OPERATION"; the links in mails begin with `address`. Throws std::runtime_error when there
    /// is no such operation.
    static AccountAnswer Answer(Call& call, std::string_view operation, const AccountPost& post,
                                const std::string& address);

    /// The web page to which a reset mail leads: its form, and after that what came of it.
    static std::string ResetPage(std::optional<AccountError> outcome);
};

} // namespace server
