#pragma once

#include "core/corelib/SingletonComponent.h"
#include "core/corelib/VyxServiceErrorDelegate.h"

class SimpleErrorPopup;
struct DTOApierror;

/// Decides what the player sees when a request or a download fails, and what becomes of the request.
class YarboErrorManager : public SingletonComponent<YarboErrorManager>
{
public:
    /// From here on failures arrive here.
    void SetErrorHandle();

    /// Tells the player why a call of the account service failed.
    static void BackendErrorHandel(std::exception_ptr exception);

    /// Tells of each error popup that only closes, so that a page can add what follows.
    Event<SimpleErrorPopup&> closeOnlyPopupOpenSubject;

private:
    using ApiErrorObject = VyxServiceErrorDelegate::ApiErrorObject;
    using ResourceManagerErrorObject = VyxServiceErrorDelegate::ResourceManagerErrorObject;

    Task<> ShowApiError(ApiErrorObject error);
    Task<> ShowNetworkError(ApiErrorObject error);
    Task<> ShowResultCode(ApiErrorObject error);
    void ShowResourceError(const ResourceManagerErrorObject& error);
};
