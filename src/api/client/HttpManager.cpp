/*
 * Keeps the state that requests share: a server clock anchored to the last answer, the failed
 * requests that wait for a decision, and one cancel source. A failure enters through
 * WaitResolveError, which lists and reports it and then suspends on the error's own answer.
 * NetworkErrorOperationAction picks the waiting errors that a decision is meant for and sets their
 * answers, which lets those requests go on.
 */
#include "api/client/HttpManager.h"

#include "api/client/RequestRecords.h"
#include "api/userdata/Store.h"
#include "core/util/GameClock.h"

#include <ctime>
#include <stdexcept>

using VyxEnum::HttpErrorOperationType;
using ApiErrorObject = VyxServiceErrorDelegate::ApiErrorObject;

namespace
{
struct ServerTime
{
    DateTime time;
    double at; // in seconds passed
};
std::optional<ServerTime> lastServerTime;

// Points into the coroutine frames of WaitResolveError; WaitingRequest takes each pointer out
// before its error is destroyed.
std::vector<const ApiErrorObject*> waiting;
const ApiErrorObject* reported = nullptr; // while its report runs
CancelSource requests;

double SecondsPassed()
{
    if (HttpManager::secondsPassed)
        return HttpManager::secondsPassed();
    timespec now{};
    // Unlike CLOCK_MONOTONIC, this clock also counts the time that the device is suspended.
    clock_gettime(CLOCK_BOOTTIME, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
}

/// A request that waits for a decision, from its report on.
class WaitingRequest
{
public:
    explicit WaitingRequest(const ApiErrorObject& error) : _error(&error)
    {
        // Listed before the report, because the delegate may decide at once, from inside the call.
        waiting.push_back(_error);
        // Reports can nest, so the outer one is put back afterwards.
        const ApiErrorObject* const outer = std::exchange(reported, _error);
        VyxServiceErrorDelegate::InvokeApiErrorDelegate(error);
        reported = outer;
    }
    ~WaitingRequest() { std::erase(waiting, _error); }
    WaitingRequest(const WaitingRequest&) = delete;
    WaitingRequest& operator=(const WaitingRequest&) = delete;

private:
    const ApiErrorObject* _error;
};
} // namespace

void HttpManager::Init(std::string baseUrl, std::string publicKey)
{
    _baseUrl = std::move(baseUrl);
    xmlPublicKey = std::move(publicKey);
    GameClock::source = ServerData::Now;
}

DateTime HttpManager::GetServerTime()
{
    if (!lastServerTime)
        return DateTime::Now();
    // An answer of 12:00:00 taken at 100.0 and asked for at 130.5 gives 12:00:30.5.
    const std::chrono::duration<double> passed(SecondsPassed() - lastServerTime->at);
    return lastServerTime->time + std::chrono::duration_cast<std::chrono::microseconds>(passed);
}

void HttpManager::ApiSuccessCommonDataAction(const ResponseCommonData& common)
{
    const std::optional<DateTime> time = DateTime::Parse(common.t);
    if (!time)
        throw std::runtime_error("the answer's time cannot be read");
    // Set before the callback, so that GetServerTime already goes by the new answer there. An
    // unreadable time has thrown by now and leaves the former one in force.
    lastServerTime = {*time, SecondsPassed()};
    if (callBackCommonDataAction)
        callBackCommonDataAction(common);
}

void HttpManager::NetworkErrorOperationAction(HttpErrorOperationType operationType)
{
    // A decided request goes on at once and may wait again before the next one is told.
    std::vector<Completion<HttpErrorOperationType>> answers;
    // Nothing may be resumed inside this loop: a request that goes on erases itself from the list
    // being walked.
    for (const ApiErrorObject* error : waiting)
    {
        // Outside a report `reported` is null, so IGNORE_ERROR then matches nothing.
        const bool isMeant = operationType == HttpErrorOperationType::RETRY
                                 ? error->isNetworkError && !*error->hasOwnPopup
                             : operationType == HttpErrorOperationType::IGNORE_ERROR ? error == reported
                                                                                     : true;
        if (isMeant)
            answers.push_back(error->answer);
    }
    for (const auto& answer : answers)
        answer.Set(operationType);
}

void HttpManager::CancelRequests()
{
    // The new source is in place before the old one is cancelled, so a request that starts during
    // the cancellation gets a live token.
    std::exchange(requests, CancelSource()).Cancel();
}

CancelToken HttpManager::RequestsToken()
{
    return requests.Token();
}

Task<HttpErrorOperationType> HttpManager::WaitResolveError(ApiErrorObject error, CancelToken token)
{
    // A request that is already cancelled is neither listed nor reported.
    token.ThrowIfCancelled();
    const WaitingRequest request(error);
    co_return co_await error.answer.Wait(token);
}
