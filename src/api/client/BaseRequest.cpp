/*
 * Posts one request to the game server and turns what comes back into a filled body or a text that
 * says what is wrong. Send wraps the request once, then tries until an answer is good or the
 * handler of errors decides against another attempt. Each answer goes through SetResult and Decode
 * into the subclass's ReadBody. Envelope leaves behind the device id that Decode needs and the
 * guid that is handed on with the answer. Background requests take a short way with a single
 * attempt.
 */
#include "api/client/BaseRequest.h"

#include "api/client/DeviceReport.h"
#include "api/client/HttpManager.h"
#include "api/client/RequestEnvelope.h"
#include "api/client/RequestKeys.h"
#include "api/localsave/LocalSaveDeviceInfo.h"
#include "api/localsave/LocalSavePlayerInfo.h"
#include "api/localsave/LocalSaveVersionInfo.h"
#include "core/corelib/Guid.h"
#include "core/corelib/VyxConfig.h"
#include "core/corelib/VyxServiceConnectingDelegate.h"
#include "core/util/DeviceUtil.h"

#include <stdexcept>

using VyxEnum::HttpErrorOperationType;
using ApiErrorObject = VyxServiceErrorDelegate::ApiErrorObject;

namespace
{
RequestCommonData CommonData()
{
    const DeviceReport& device = DeviceReport::Get();
    const auto& version = LocalSaveVersionInfo::Instance().GetVersionInfo();

    RequestCommonData common;
    common.appLanguage = device.systemLanguage;
    common.osType = VyxConfig::GetOsType();
    common.appVersion = DeviceUtil::YarboVersion();
    common.playerId = LocalSavePlayerInfo::Instance().playerId;
    common.deviceId = LocalSaveDeviceInfo::Instance().deviceId;
    common.deviceAdid = device.identifier;
    common.osVersion = device.operatingSystem;
    common.deviceModel = device.model;
    common.osLocation = device.systemLanguage;
    common.market = VyxConfig::GetMarket();
    common.resourceVersion = version.resourceVersion;
    common.masterVersion = version.masterDataVersion;
    return common;
}

/// One attempt, during which the app shows that it is connecting.
Task<HttpResponse> Attempt(HttpRequest request, CancelToken token)
{
    using Status = VyxServiceConnectingDelegate::DownloadStatus;
    // Reports the beginning and the end as a pair. The destructor also runs when the transport
    // throws or the waiting coroutine is destroyed, so the sign of connecting cannot stay on.
    struct Connecting
    {
        Connecting() { VyxServiceConnectingDelegate::Invoke(Status::API_REQUEST_SEND); }
        ~Connecting() { VyxServiceConnectingDelegate::Invoke(Status::API_REQUEST_END); }
    };
    // Needs its name: a temporary would be destroyed at the end of this line, before the request
    // is sent.
    const Connecting connecting;
    co_return co_await HttpManager::transport(std::move(request), std::move(token));
}
} // namespace

std::string BaseRequest::Envelope(const std::string& path)
{
    RequestCommonData common = CommonData();
    // Comes before the keys are made, so that a player or device id changed by a subclass goes
    // into them as well.
    OverrideCommonData(common);
    // One moment serves both the request id and the envelope.
    const DateTime now = DateTime::Now();
    if (!common.playerId.empty())
        common.authorization = RequestKeys::Authorization(common.playerId, LocalSavePlayerInfo::Instance().commonKey);
    common.requestId = RequestKeys::RequestId(common.deviceId, path, now.Format("MM/dd/yyyy HH:mm:ss"));
    // The signature covers the request id, which must be set by now. Without a session key the
    // field keeps its default.
    if (!HttpManager::sessionKey.empty())
        common.signature = RequestKeys::Signature(path, common.requestId, HttpManager::sessionKey);
    if (IsUserAuth())
    {
        guid = Guid::CreateWithoutHyphens();
        common.maskData = RequestKeys::MaskData(guid, HttpManager::xmlPublicKey);
    }
    // Kept as it was sent, because the answer is read with it, even if the saved id has changed by
    // then.
    _deviceId = common.deviceId;
    return RequestEnvelope::Wrap(RequestEnvelope::Pair(common, WriteBody()), Guid::Create(), now.Format());
}

std::string BaseRequest::SetResult(HttpResponse response)
{
    // An empty text means success to the caller, so a failure without a text of its own must be
    // given one.
    if (!response.IsGood())
        return response.errorText.empty() ? "no answer" : response.errorText;
    try
    {
        Decode(std::move(response.body));
        return {};
    }
    catch (const std::runtime_error& error)
    {
        LogWarning("answer of {}: {}", GetApiName(), error.what());
        // Decode may have stopped halfway. The common part and the body are reset, so that nothing
        // of an unusable answer is taken for a result.
        common = {};
        ReadBody("{}");
        return error.what();
    }
}

void BaseRequest::Decode(std::string text)
{
    auto answer = RequestEnvelope::ReadAnswer(std::move(text), _deviceId);
    common = std::move(answer.common);
    const bool hasBody = answer.bodyJson.has_value();
    _originalBodyJson = std::move(answer.bodyJson).value_or("");
    // A body of "null" is read as an empty record but still counts as present: it passes the check
    // for "no data" below, which a missing body does not if the request needs one.
    const bool isEmpty = !hasBody || _originalBodyJson == "null";
    if (const std::string error = isEmpty ? ReadBody("{}") : ReadBody(_originalBodyJson); !error.empty())
        throw std::runtime_error(error);
    // A refusal, with r of 1 or more, needs neither body nor time; its code is what matters.
    if (common.r >= 1 || IsBackgroundApi())
        return;
    if (!hasBody && NeedsBody())
        throw std::runtime_error("no data");
    if (!DateTime::Parse(common.t))
        throw std::runtime_error("its time cannot be read");
}

Task<> BaseRequest::Send()
{
    const std::string path = GetApiName();
    // Made once, before the loop, so that each retry posts the same bytes, with the same request
    // id and guid.
    const HttpRequest request{
        .url = HttpManager::GetBaseUrl() + "/" + path,
        .method = HttpMethod::Post,
        .body = Envelope(path),
        .headers = {"Content-Type: text/plain"},
        .timeout = static_cast<double>(HttpManager::timeOut),
    };

    if (IsBackgroundApi())
    {
        // Neither the player's data nor the common data is passed on here; ok tells whether the
        // answer could be read and was no refusal.
        ok = SetResult(co_await HttpManager::transport(request, {})).empty() && common.r < 1;
        co_return;
    }

    const CancelToken all = HttpManager::RequestsToken();
    while (true)
    {
        // Fresh for each attempt, so that the result code of an earlier refusal does not cling to
        // a later network error.
        ApiErrorObject error;
        error.url = request.url;
        error.errorMessage = SetResult(co_await Attempt(request, all));
        error.isNetworkError = !error.errorMessage.empty();
        // A readable answer can still be a refusal: r = 0 leaves the loop, while r = 3 goes to the
        // handler as result code 3 with the server's own text.
        if (!error.isNetworkError)
        {
            if (common.r < 1)
                break;
            error.resultCode = common.r;
            error.errorMessage = common.ed;
        }

        // The page that posted the request may be gone; its failure is then a matter of the one that is open now.
        const CancelSource waits{all, HttpManager::pageToken ? HttpManager::pageToken() : CancelToken()};
        const HttpErrorOperationType decision = co_await HttpManager::WaitResolveError(error, waits.Token());
        // Returns with ok still false and common.r in place, which is how the caller learns of a
        // refusal it expects.
        if (decision == HttpErrorOperationType::IGNORE_ERROR && error.IsExpected())
            co_return;
        // A caller that was not told to expect the failure must not go on as if nothing had happened.
        if (decision != HttpErrorOperationType::RETRY)
            throw Cancelled();
    }

    // The common data goes first, then the subclass's handler; ok is set only when both have come
    // back without throwing.
    HttpManager::ApiSuccessCommonDataAction(common);
    OnReceiveData();
    ok = true;
}
