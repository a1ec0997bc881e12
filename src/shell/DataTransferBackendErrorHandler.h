#pragma once

#include "shell/services/AccountService.h"

/// Turns a failure of the account service into a short message.
struct DataTransferBackendErrorHandler
{
    /// The failure itself, or the first of those nested in it, that is the service's own.
    static std::optional<AccountException> SearchBackendException(std::exception_ptr exception);

    static void ShowError(const AccountException& backendException);
    static void ShowUnknownError();
};
