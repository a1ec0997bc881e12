#pragma once

#include "core/corelib/VyxEnum.h"
#include "engine/base/Task.h"

/// How requests and downloads report failures to the app, without knowing who shows them.
class VyxServiceErrorDelegate
{
public:
    struct ApiErrorObject
    {
        bool isNetworkError = false; // no usable answer came
        int resultCode = 0;          // the server's; 0 for a network error
        std::string errorMessage;
        std::string url;

        /// A refusal that is part of the game: the request's caller answers it.
        bool IsExpected() const { return resultCode >= 600000 && resultCode < 700000; }

        /// The decision on this very request, which waits for it. Copies of the record share it, and the first decision
        /// counts. Whoever closes without one says answer.Cancel(), which ends the request by cancellation.
        Completion<VyxEnum::HttpErrorOperationType> answer;
        /// Set by the app when it asks about this request alone, so that a retry for all is not for it. Shared
        /// likewise.
        std::shared_ptr<bool> hasOwnPopup = std::make_shared<bool>(false);
    };
    struct ResourceManagerErrorObject
    {
        VyxEnum::ResourceManagerErrorType errorType = VyxEnum::ResourceManagerErrorType::DOWNLOAD_ERROR;
        std::string msg;
    };
    using ApiErrorDelegate = std::function<void(const ApiErrorObject&)>;
    using ResourceManagerErrorDelegate = std::function<void(const ResourceManagerErrorObject&)>;

    static void SetApiErrorDelegate(ApiErrorDelegate callback) { _apiErrorDelegate = std::move(callback); }

    /// With nobody there to decide, the request is cancelled rather than left waiting.
    static void InvokeApiErrorDelegate(const ApiErrorObject& error)
    {
        if (_apiErrorDelegate)
            _apiErrorDelegate(error);
        else
            error.answer.Cancel();
    }

    static void SetResourceErrorDelegate(ResourceManagerErrorDelegate callback)
    {
        _resourceErrorDelegate = std::move(callback);
    }
    static void InvokeResourceErrorDelegate(const ResourceManagerErrorObject& error)
    {
        if (_resourceErrorDelegate)
            _resourceErrorDelegate(error);
    }

private:
    inline static ApiErrorDelegate _apiErrorDelegate;
    inline static ResourceManagerErrorDelegate _resourceErrorDelegate;
};
