#pragma once

#include "core/corelib/DateTime.h"
#include "core/corelib/VyxServiceErrorDelegate.h"
#include "engine/base/Http.h"

struct ResponseCommonData;

/// What all requests to the game server share: where it is, the session, the server's time, and those that wait for a
/// decision after a failure.
class HttpManager
{
public:
    /// The public key is an XML text. From here on GameClock goes by the server's time.
    static void Init(std::string baseUrl, std::string publicKey);
    static const std::string& GetBaseUrl() { return _baseUrl; }

    /// Seconds for one attempt.
    static void SetTimeOut(int seconds) { timeOut = seconds; }

    /// The server's time runs on from its last answer, whatever the device's clock is set to meanwhile. Before the
    /// first answer it is the device's time.
    static DateTime GetServerTime();

    /// Takes over the common part of a successful answer. Throws std::runtime_error when its time cannot be read.
    static void ApiSuccessCommonDataAction(const ResponseCommonData& common);

    /// Told of it then, when somebody wants to know.
    inline static std::function<void(const ResponseCommonData& common)> callBackCommonDataAction;

    /// The app's decision on failed requests. Retry is for all that wait because of the network without a popup of
    /// their own, go-to-title for all that wait at all; ignoring is only possible inside the report of the request that
    /// it is for. A single request is answered through the record of its report.
    static void NetworkErrorOperationAction(VyxEnum::HttpErrorOperationType operationType);

    /// Ends every request by cancellation, whether it waits or is under way, so that nothing of the former player
    /// arrives later. The title page says it before it sends requests of its own, and the program when it ends.
    static void CancelRequests();

    inline static std::string xmlPublicKey;
    inline static std::string sessionKey; // empty until the login; never log it
    inline static int timeOut = 3;

    /// What a request belongs to when it fails: once that is cancelled, it waits for no decision any more. The
    /// shell gives the token of the page that is open.
    inline static std::function<CancelToken()> pageToken;

    /// Sends an attempt; tests put their own server here.
    using Transport = std::function<Task<HttpResponse>(HttpRequest request, CancelToken token)>;
    inline static Transport transport = Http::Send;

    /// Seconds that pass steadily, also while the device sleeps; tests move them.
    inline static std::function<double()> secondsPassed;

    /// For requests alone: cancelled by CancelRequests, and the decision on a failure.
    static CancelToken RequestsToken();
    static Task<VyxEnum::HttpErrorOperationType> WaitResolveError(VyxServiceErrorDelegate::ApiErrorObject error,
                                                                  CancelToken token);

private:
    inline static std::string _baseUrl;
};
