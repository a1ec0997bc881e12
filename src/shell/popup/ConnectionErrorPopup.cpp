/*
 * Collects connection errors into one popup and passes the player's choice on to the HTTP and
 * resource managers. Open adds an error to the set and shows the buttons that fit; a click takes
 * the whole set through ClosePopup and then retries or gives up. _isOpen turns false before the
 * closing animation, so an error that comes during it opens the popup anew.
 */
#include "shell/popup/ConnectionErrorPopup.h"

#include "api/client/HttpManager.h"
#include "controls/button/BaseButton.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Tween.h"
#include "resources/ResourceManager.h"
#include "shell/YarboIndicatorManager.h"

using VyxEnum::HttpErrorOperationType;

COMPONENT(ConnectionErrorPopup, OnClickRetry, OnClickClose, OnClickTitle)

namespace
{

constexpr double scaleTime = 0.1667;
constexpr double clickTimeOffset = 0.3;

Tween ScaleTo(Node& content, float scale, Ease ease)
{
    return Tween::Scale(content, scale, scaleTime).SetEase(ease).SetTime(TimeKind::Real);
}

} // namespace

void ConnectionErrorPopup::Open(ErrorType errorType, bool critical)
{
    _errorTypes.insert(errorType);
    // Once critical, it stays so until ClosePopup, whatever milder errors follow.
    _isCritical |= critical;
    ShowButtons();
    // Only the first error picks the message and plays the way in; later ones can change just the
    // buttons.
    if (!std::exchange(_isOpen, true))
    {
        _apiErr->SetActive(errorType == ErrorType::API);
        _downloadErr->SetActive(errorType == ErrorType::RESOURCE);
        _toTitle->SetActive(false);
        GetNode().SetActive(true);
        Tween::KillAll(*content);
        content->SetScale(0);
        ScaleTo(*content, 1, Ease::OutBack);
    }
    YarboIndicatorManager::Instance()->Hide(true);
}

void ConnectionErrorPopup::ShowButtons()
{
    _retryButton->GetNode().SetActive(!_isCritical);
    // API and RESOURCE together, neither critical, give retry and close; API alone gives only
    // retry.
    _closeButton->GetNode().SetActive(!_isCritical && _errorTypes.contains(ErrorType::RESOURCE));
    _titleButton->GetNode().SetActive(_isCritical);
}

/// The popup is open until its closing begins, so that a double tap counts once.
bool ConnectionErrorPopup::CanClick()
{
    if (!_isOpen || Clock::Now() < _nextCanClickTime)
        return false;
    // Outlives a reopening: after a click at 10.0, one at 10.2 is ignored even if the popup has
    // opened again.
    _nextCanClickTime = Clock::Now() + clickTimeOffset;
    return true;
}

Task<std::set<ConnectionErrorPopup::ErrorType>> ConnectionErrorPopup::ClosePopup()
{
    _isOpen = false;
    _isCritical = false;
    // Emptied before the animation, so that an error arriving meanwhile is kept for the next
    // answer and not lost in this one.
    const auto answered = std::exchange(_errorTypes, {});
    Tween::KillAll(*content);
    co_await ScaleTo(*content, 0, Ease::InBack);
    // Open may have run during the animation; the popup must then stay visible.
    if (!_isOpen)
        GetNode().SetActive(false);
    co_return answered;
}

Task<> ConnectionErrorPopup::OnClickRetry()
{
    if (!CanClick())
        co_return;
    const auto answered = co_await ClosePopup();
    if (answered.contains(ErrorType::API))
        HttpManager::NetworkErrorOperationAction(HttpErrorOperationType::RETRY);
    if (answered.contains(ErrorType::RESOURCE))
        ResourceManager::Retry();
}

Task<> ConnectionErrorPopup::OnClickClose()
{
    if (!CanClick())
        co_return;
    const auto answered = co_await ClosePopup();
    for (const ErrorType errorType : answered)
        cancelSubject.Publish(errorType);
    GiveUp();
}

Task<> ConnectionErrorPopup::OnClickTitle()
{
    if (!_isOpen)
        co_return;
    co_await ClosePopup();
    GiveUp();
}

void ConnectionErrorPopup::GiveUp()
{
    // Downloads and requests are both given up, whichever kind of error was shown.
    ResourceManager::CancelDownload();
    HttpManager::NetworkErrorOperationAction(HttpErrorOperationType::GO_TITLE);
    onGivenUp.Publish();
}
