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
    struct Connecting
    {
        Connecting() { VyxServiceConnectingDelegate::Invoke(Status::API_REQUEST_SEND); }
        ~Connecting() { VyxServiceConnectingDelegate::Invoke(Status::API_REQUEST_END); }
    };
    const Connecting connecting;
    co_return co_await HttpManager::transport(std::move(request), std::move(token));
}
} // namespace

std::string BaseRequest::Envelope(const std::string& path)
{
    RequestCommonData common = CommonData();
    OverrideCommonData(common);
    const DateTime now = DateTime::Now();
    if (!common.playerId.empty())
        common.authorization = RequestKeys::Authorization(common.playerId, LocalSavePlayerInfo::Instance().commonKey);
    common.requestId = RequestKeys::RequestId(common.deviceId, path, now.Format("MM/dd/yyyy HH:mm:ss"));
    if (!HttpManager::sessionKey.empty())
        common.signature = RequestKeys::Signature(path, common.requestId, HttpManager::sessionKey);
    if (IsUserAuth())
    {
        guid = Guid::CreateWithoutHyphens();
        common.maskData = RequestKeys::MaskData(guid, HttpManager::xmlPublicKey);
    }
    _deviceId = common.deviceId;
    return RequestEnvelope::Wrap(RequestEnvelope::Pair(common, WriteBody()), Guid::Create(), now.Format());
}

void BaseRequest::SetResult(std::string_view text)
{
    const std::string path = GetApiName();
    try
    {
        auto answer = RequestEnvelope::ReadAnswer(text, _deviceId);
        common = std::move(answer.common);
        _hasBody = answer.bodyJson.has_value();
        _originalBodyJson = std::move(answer.bodyJson).value_or("");
        const bool isEmpty = !_hasBody || _originalBodyJson == "null";
        const std::string error = ReadBody(isEmpty ? std::string_view("{}") : _originalBodyJson);
        if (!error.empty())
            throw std::runtime_error(error);
    }
    catch (const std::runtime_error& error)
    {
        throw std::runtime_error(fmt::format("answer of {}: {}", path, error.what()));
    }
}

void BaseRequest::RequireBody() const
{
    if (!_hasBody)
        throw std::runtime_error(fmt::format("answer of {}: no data", GetApiName()));
}

Task<> BaseRequest::Send()
{
    const std::string path = GetApiName();
    const HttpRequest request{
        .url = HttpManager::GetBaseUrl() + "/" + path,
        .method = HttpMethod::Post,
        .body = Envelope(path),
        .headers = {"Content-Type: text/plain"},
        .timeout = static_cast<double>(HttpManager::timeOut),
    };

    if (IsBackgroundApi())
    {
        const HttpResponse answer = co_await HttpManager::transport(request, {});
        if (answer.IsGood())
            SetResult(answer.body);
        ok = answer.IsGood() && common.r < 1;
        co_return;
    }

    const CancelToken all = HttpManager::RequestsToken();
    const CancelSource waits{all, HttpManager::pageToken ? HttpManager::pageToken() : CancelToken()};
    while (true)
    {
        const HttpResponse answer = co_await Attempt(request, all);
        ApiErrorObject error;
        error.url = request.url;
        if (answer.IsGood())
        {
            SetResult(answer.body);
            if (common.r < 1)
                break;
            error.resultCode = common.r;
            error.errorMessage = common.ed;
        }
        else
        {
            error.isNetworkError = true;
            error.errorMessage = answer.errorText;
        }

        const HttpErrorOperationType decision = co_await HttpManager::WaitResolveError(error, waits.Token());
        if (decision == HttpErrorOperationType::IGNORE_ERROR && error.IsExpected())
            co_return;
        // A caller that was not told to expect the failure must not go on as if nothing had happened.
        if (decision != HttpErrorOperationType::RETRY)
            throw Cancelled();
    }

    HttpManager::ApiSuccessCommonDataAction(common);
    const LocalSaveFile::BestEffort wholeAnswer; // the server has acted, whatever the device can write
    OnReceiveData();
    ok = true;
}
