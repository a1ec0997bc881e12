/*
 * Puts a scripted transport and a recording error handler into HttpManager for as long as a
 * fixture lives, then puts the real ones back. A test queues answers, posts requests, and looks at
 * what was sent and which errors were raised. Answers are wrapped the way the client expects them,
 * so the whole path of unwrapping and decrypting runs too.
 */
#pragma once

#include "api/client/HttpManager.h"
#include "api/client/RequestEnvelope.h"
#include "api/localsave/LocalSaveDeviceInfo.h"
#include "core/corelib/Base64.h"
#include "engine/base/Json.h"
#include "tests/core/SaveFolder.h"

#include <deque>

/// Stands in for the game server and for the app's error handler. Requests are answered at once while there are
/// answers, and otherwise stay under way.
struct FakeServer
{
    SaveFolder saves;
    std::vector<HttpRequest> attempts;
    std::deque<HttpResponse> answers;
    std::vector<VyxServiceErrorDelegate::ApiErrorObject> errors;
    // Does nothing at first, so a failed request goes on waiting until the test decides.
    std::function<void(const VyxServiceErrorDelegate::ApiErrorObject&)> onError = [](const auto&) {};

    FakeServer()
    {
        LocalSaveDeviceInfo::Forget();
        // Answer encrypts with this same id. If the two differ, the client can't read the data.
        LocalSaveDeviceInfo::Instance().deviceId = "device-1";
        HttpManager::transport = [this](HttpRequest request, CancelToken token)
        { return Send(std::move(request), std::move(token)); };
        VyxServiceErrorDelegate::SetApiErrorDelegate(
            [this](const auto& error)
            {
                errors.push_back(error);
                onError(error);
            });
    }
    ~FakeServer()
    {
        // Comes first, while the members that suspended requests still use are alive.
        HttpManager::CancelRequests();
        HttpManager::transport = Http::Send;
        HttpManager::pageToken = nullptr;
        VyxServiceErrorDelegate::SetApiErrorDelegate(nullptr);
        _end.Cancel();
    }

    static HttpResponse Answer(std::string_view body, int r = 0, std::string_view t = "2024-01-31 15:00:00")
    {
        const std::string d = Base64::Encode(RequestEnvelope::EncryptData(body, "device-1"));
        return Raw(fmt::format(R"({{"c":{{"r":{},"ed":"","t":"{}"}},"d":"{}"}})", r, t, d));
    }
    static HttpResponse Raw(std::string_view json)
    {
        return {.status = 200,
                .body = RequestEnvelope::Wrap(json, "7d444840-9dc0-41d1-b245-5ffdce74fad2", "2024-01-31 15:00:00")};
    }
    static HttpResponse NoNetwork() { return {.isNetworkError = true, .errorText = "timed out"}; }

private:
    Completion<> _end;

    Task<HttpResponse> Send(HttpRequest request, CancelToken token)
    {
        attempts.push_back(request);
        // Nothing sets _end, so this wait ends by cancelling and front() is not reached on an
        // empty queue.
        if (answers.empty())
            co_await _end.Wait(token);
        HttpResponse answer = answers.front();
        answers.pop_front();
        co_return answer;
    }
};
