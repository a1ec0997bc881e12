#pragma once

#include "engine/base/Task.h"

#include <atomic>
#include <string>
#include <vector>

namespace engine
{

/// How far a transfer is; may be read at any time while it runs.
struct HttpProgress
{
    std::atomic<std::int64_t> received = 0;
    std::atomic<std::int64_t> total = 0; // 0 while unknown

    /// 0 to 1
    float Fraction() const;
};

enum class HttpMethod
{
    Get,
    Post,
};

struct HttpRequest
{
    std::string url;
    HttpMethod method = HttpMethod::Get;
    std::string body = {};
    std::vector<std::string> headers = {}; // "Content-Type: application/json"
    double timeout = 30;                   // seconds for the whole transfer; 0 for no limit

    /// Streams a good answer's body into this file, which appears with its first byte and is gone again after a failed
    /// or cancelled transfer. Missing folders are made.
    std::string targetFile = {};

    std::shared_ptr<HttpProgress> progress = {};
};

struct HttpResponse
{
    int status = 0;              // 0 when no answer came
    std::string body;            // also with an error status; empty when the answer went into a file
    std::int64_t received = 0;   // bytes of the body, wherever they went
    bool isNetworkError = false; // the transfer itself failed: no connection, time-out, cut, file not writable
    std::string errorText;       // empty when all is well

    bool IsGood() const { return !isNetworkError && status >= 200 && status < 300; }
};

/// All transfers run side by side on one network thread and keep their connections for the next ones.
class Http
{
public:
    /// Never throws for a failed transfer, only Cancelled, which also aborts it.
    static Task<HttpResponse> Send(HttpRequest request, CancelToken token = {});

    /// How many transfers into files run side by side, 1 to 16; the others wait for their turn.
    static void SetFileTransfersAtOnce(int count);

    /// Whether the device has any network at all. This machine's own counts: the server may run on it.
    static bool IsReachable();

    /// Ends every transfer by cancellation, when the engine shuts down.
    static void CancelAll();
};

} // namespace engine
