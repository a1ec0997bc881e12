/*
 * Decides how failed requests and resource downloads reach the player, and how a failed request
 * ends. SetErrorHandle hooks the manager into the service's error delegates. An API error is then
 * ignored, offered for retry, or given a popup of its own, depending on the connection, the master
 * tables and the result code. A request with its own popup is cancelled when that popup closes,
 * while the button's callback takes the player elsewhere. Resource errors go to the shared retry
 * popup.
 */
#include "shell/YarboErrorManager.h"
#include "shell/DataTransferBackendErrorHandler.h"

#include "api/client/HttpManager.h"
#include "core/util/YarboEnum.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/Master.h"
#include "masterdata/MasterDataCache.h"
#include "masterdata/tables/Apierror.h"
#include "masterdata/tables/Message.h"
#include "shell/PageReturn.h"
#include "shell/ServerNotices.h"
#include "shell/YarboInitialStatusManager.h"
#include "shell/popup/ConnectionErrorPopup.h"
#include "shell/popup/SimpleErrorPopup.h"
#include "shell/popup/YarboUiPopupManager.h"

using VyxEnum::HttpErrorOperationType;
using VyxEnum::ResourceManagerErrorType;

COMPONENT(YarboErrorManager)

namespace
{

// Values of the transitionType column in the API error table. Any other number means that the
// general retry popup is used.
enum class Ap0iErrorTransitionType : int
{
    TITLE = 1,
    MYPAGE = 2,
};

/// A popup that speaks for a request. When it closes, however it does, the request ends with it: its caller must not go
/// on as if nothing had happened.
template<class Popup>
void EndWith(Popup& popup, VyxServiceErrorDelegate::ApiErrorObject error)
{
    // Popup and error are passed as parameters, not captured: the coroutine keeps its parameters,
    // while the lambda object is gone after this statement.
    [](Ptr<BasePopup> popup, VyxServiceErrorDelegate::ApiErrorObject error) -> Task<>
    {
        co_await popup->WaitForClose();
        error.answer.Cancel();
    }(&popup, std::move(error))
                                                                                   .Forget();
}

/// "api/user/info" from the request's whole address.
std::string_view ApiName(std::string_view url)
{
    // The slash is part of the prefix, so the result starts without one. An address outside the
    // base stays whole.
    const std::string base = HttpManager::GetBaseUrl() + "/";
    // The result points into url, so it must not outlive that string.
    return url.starts_with(base) ? url.substr(base.size()) : url;
}

void GoToTitle()
{
    ReturnToTitle(true).Forget();
}

} // namespace

void YarboErrorManager::SetErrorHandle()
{
    // ShowApiError takes its own copy of the error, because the task can run on after the delegate
    // has returned.
    VyxServiceErrorDelegate::SetApiErrorDelegate([this](const ApiErrorObject& error) { ShowApiError(error).Forget(); });
    // Giving up in the connection popup leads to the title.
    Keep(ConnectionErrorPopup::onGivenUp.Subscribe(GoToTitle));
    VyxServiceErrorDelegate::SetResourceErrorDelegate([this](const ResourceManagerErrorObject& error)
                                                      { ShowResourceError(error); });
}

/// The hundred thousands of a result code say what has to happen.
Task<> YarboErrorManager::ShowApiError(ApiErrorObject error)
{
    // An expected error is left to the caller: the request is answered at once and no popup
    // appears.
    if (error.IsExpected())
    {
        error.answer.Set(HttpErrorOperationType::IGNORE_ERROR);
        co_return;
    }
    try
    {
        if (error.isNetworkError)
            co_await ShowNetworkError(error);
        else
            co_await ShowResultCode(error);
    }
    catch (...)
    {
        // If opening the popup fails, nothing else would end the request and its caller would go
        // on waiting.
        error.answer.Cancel(); // no popup speaks for the request
        throw;
    }
}

// Looks for a rule for this API in the error table. Without loaded tables, a row or a known
// destination, the general retry popup takes over and the answer stays open for it.
Task<> YarboErrorManager::ShowNetworkError(ApiErrorObject error)
{
    const DTOApierror* row =
        MasterDataCache::IsReady() ? Master<ApierrorMasterAccessor>().FindByApiName(ApiName(error.url)) : nullptr;
    // A missing row becomes 0, which is neither TITLE nor MYPAGE.
    const auto leadsTo = row ? static_cast<Ap0iErrorTransitionType>(row->transitionType) : Ap0iErrorTransitionType();
    if (leadsTo != Ap0iErrorTransitionType::MYPAGE && leadsTo != Ap0iErrorTransitionType::TITLE)
    {
        // Its retry is for every request that waits.
        YarboUiPopupManager::Instance()->ShowErrorRetryPopup(ConnectionErrorPopup::ErrorType::API, false);
        co_return;
    }
    *error.hasOwnPopup = true;
    const std::string title = row->title; // the table may be loaded anew while the popup is
    const std::string message = row->message;
    const auto popup = co_await OpenPopup<SimpleErrorPopup>();
    popup->SetTitleMessage(title, message, false);
    popup->SetButtonType(SimpleErrorPopup::ShowButtonType::CONFIRM);
    if (leadsTo == Ap0iErrorTransitionType::MYPAGE)
        popup->SetPositiveButtonName(Message(Msg::COMMON_LABEL_MYPAGE));
    // Only the two destinations checked above get this far, so whatever is not MYPAGE is TITLE.
    popup->callBackConfirm = leadsTo == Ap0iErrorTransitionType::MYPAGE ? ReturnToMypage : GoToTitle;
    EndWith(*popup, error);
}

Task<> YarboErrorManager::ShowResultCode(ApiErrorObject error)
{
    // Integer division keeps the leading part: 312345 gives 3, and the rest only tells errors of
    // one kind apart.
    const auto kind = static_cast<ServerErrorType>(error.resultCode / 100000);
    if (kind == ServerErrorType::POPUP_RESOURCE_UPDATE)
    {
        // EndWith does not wait, so the line below runs while the popup is still open.
        EndWith(*co_await ServerNotices::openResourceUpdate(), error);
        // The server has newer data than was prepared, so the preparation counts as undone.
        YarboInitialStatusManager::Instance().isEnvironmentPrepared = false;
        co_return;
    }
    if (kind == ServerErrorType::POPUP_GO_STORE)
    {
        EndWith(*co_await ServerNotices::openAppUpdate(), error);
        co_return;
    }
    if (kind == ServerErrorType::POPUP_MAINTENANCE)
    {
        EndWith(*co_await ServerNotices::openMaintenance(error.resultCode, error.errorMessage), error);
        co_return;
    }

    const auto popup = co_await OpenPopup<SimpleErrorPopup>();
    popup->SetTitle(Msg::ERROR_TITLE);
    // The result code doubles as the id of a message. If the table has none, 0 is passed and the
    // server's own text goes along.
    const bool hasText = MasterDataCache::IsReady() && MessageMasterAccessor::Has(error.resultCode);
    popup->SetMessageData(hasText ? error.resultCode : 0, error.errorMessage);
    // The default for the cases below; only the close-only case replaces it.
    popup->SetButtonType(SimpleErrorPopup::ShowButtonType::CONFIRM);
    // Without the tables the popup can only be closed, and the other buttons have no words.
    switch (MasterDataCache::IsReady() ? kind : ServerErrorType::POPUP_CLOSE_ONLY)
    {
    case ServerErrorType::POPUP_CLOSE_ONLY:
        popup->SetButtonType(SimpleErrorPopup::ShowButtonType::CLOSE);
        // Published after the popup is filled in, so subscribers receive it with its text and
        // button set.
        closeOnlyPopupOpenSubject.Publish(*popup);
        break;
    case ServerErrorType::POPUP_GO_MYPAGE:
        popup->SetPositiveButtonName(Message(Msg::COMMON_LABEL_MYPAGE));
        popup->callBackConfirm = ReturnToMypage;
        break;
    case ServerErrorType::POPUP_GO_EVENT_TOP:
        popup->SetPositiveButtonName(Message(Msg::COMMON_LABEL_EVENT));
        popup->callBackConfirm = ReturnToEventTop;
        break;
    // Kinds without a case of their own also end at the title.
    default:
        popup->callBackConfirm = GoToTitle;
        break;
    }
    // Needed in every case, close-only included, as the request has no other way to end here.
    EndWith(*popup, error);
}

void YarboErrorManager::ShowResourceError(const ResourceManagerErrorObject& error)
{
    // A wrong hash or a missing file is marked critical for the popup; other resource errors are
    // not.
    const bool isCritical = error.errorType == ResourceManagerErrorType::HASH_ERROR ||
                            error.errorType == ResourceManagerErrorType::FILE_NOT_FOUND;
    YarboUiPopupManager::Instance()->ShowErrorRetryPopup(ConnectionErrorPopup::ErrorType::RESOURCE, isCritical);
}

void YarboErrorManager::BackendErrorHandel(std::exception_ptr exception)
{
    // An exception without an account error inside, or a null one, gets the general message.
    if (const auto backendException = DataTransferBackendErrorHandler::SearchBackendException(exception))
        DataTransferBackendErrorHandler::ShowError(*backendException);
    else
        DataTransferBackendErrorHandler::ShowUnknownError();
}
