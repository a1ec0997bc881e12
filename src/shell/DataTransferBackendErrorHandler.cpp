/*
 * Finds the account service's own error inside a caught exception and shows the player a matching
 * tooltip. The search unwraps nested exceptions layer by layer, and the code of what it finds
 * selects the message. A caller whose search comes back empty has the unknown-error text to fall
 * back on.
 */
#include "shell/DataTransferBackendErrorHandler.h"

#include "masterdata/tables/Message.h"
#include "shell/tooltip/YarboTooltipManager.h"

namespace
{

Msg::Id MessageOf(AccountError code)
{
    switch (code)
    {
    case AccountError::Disabled:
        return Msg::ACCOUNT_DISABLED;
    case AccountError::EmailInUse:
        return Msg::ACCOUNT_EMAIL_IN_USE;
    case AccountError::RecentSignInRequired:
        return Msg::ACCOUNT_SIGN_IN_AGAIN;
    case AccountError::InvalidEmail:
        return Msg::ACCOUNT_EMAIL_INVALID;
    case AccountError::WrongPassword:
        return Msg::ACCOUNT_PASSWORD_WRONG;
    case AccountError::TooManyRequests:
        return Msg::ACCOUNT_TOO_MANY_REQUESTS;
    case AccountError::UserNotFound:
        return Msg::ACCOUNT_NOT_FOUND;
    case AccountError::NotSignedIn:
        return Msg::ACCOUNT_NOT_SIGNED_IN;
    case AccountError::MissingEmail:
        return Msg::ACCOUNT_EMAIL_MISSING;
    case AccountError::MissingPassword:
        return Msg::ACCOUNT_PASSWORD_MISSING;
    default:
        return Msg::ACCOUNT_UNKNOWN_ERROR;
    }
}

void Show(Msg::Id message)
{
    YarboTooltipManager::Instance()->ShowPopTooltip(Message(message)).Forget();
}

} // namespace

std::optional<AccountException> DataTransferBackendErrorHandler::SearchBackendException(std::exception_ptr exception)
{
    // Each pass throws the current layer to learn its type. An AccountException ends the search, a
    // nested exception supplies the next layer, and anything else leaves the pointer null, which
    // ends the loop.
    while (exception)
        try
        {
            // The pointer must be emptied before the throw, or a layer with nothing inside would
            // be thrown again forever.
            std::rethrow_exception(std::exchange(exception, nullptr));
        }
        catch (const AccountException& found)
        {
            // This handler stands first so that an AccountException which itself wraps another
            // error is returned, not unwrapped.
            return found;
        }
        catch (const std::nested_exception& outer)
        {
            exception = outer.nested_ptr();
        }
        catch (...)
        {
        }
    return std::nullopt;
}

void DataTransferBackendErrorHandler::ShowError(const AccountException& backendException)
{
    Show(MessageOf(backendException.ErrorCode));
}

void DataTransferBackendErrorHandler::ShowUnknownError()
{
    Show(Msg::ACCOUNT_UNKNOWN_ERROR);
}
