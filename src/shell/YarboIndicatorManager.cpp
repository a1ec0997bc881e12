/*
 * Turns download and request events, and direct calls, into one shared waiting layer. Show and
 * Hide only move a count and a deadline; Update takes the layer down once the deadline has passed,
 * and refreshes the gauge until then. A direct caller owes one Hide(false) for a Show that
 * returned true, and none for a refused one.
 */
#include "shell/YarboIndicatorManager.h"

#include "controls/gauge/CommonGauge.h"
#include "controls/text/BaseText.h"
#include "engine/base/Clock.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Format.h"
#include "resources/DownloadEventNotifier.h"
#include "resources/ResourceManager.h"
#include "shell/Scenes.h"
#include "shell/YarboInitialStatusManager.h"
#include "shell/popup/YarboPopupController.h"
#include "shell/popup/YarboUiPopupManager.h"
#include "shell/screen/CanvasInitializer.h"
#include "shell/screen/YarboResolutionManager.h"

COMPONENT(YarboIndicatorManager)

void YarboIndicatorManager::OnAwake()
{
    Keep(DownloadEventNotifier::Instance().DownloadObservable().Subscribe([this](DownloadStatus status)
                                                                          { CallBackDownload(status); }));
    Keep(YarboResolutionManager::Instance().onTurned.Subscribe([this](bool isLandscape)
                                                               { SetResolution(isLandscape); }));
    _root->SetActive(false);
    _downloadProgressObj->SetActive(false);
}

bool YarboIndicatorManager::Show(bool isShowDownloadProgress)
{
    const auto* popups = YarboUiPopupManager::Exists() ? YarboUiPopupManager::Instance()->GetController() : nullptr;
    const auto& status = YarboInitialStatusManager::Instance();
    if (!popups || !popups->GetConnectionErrPopup() || popups->IsConnectionErrPopupOpen() || status.isDownloadingView ||
        status.isOrientationChanging)
        return false;

    // Shared by all waits: the latest accepted call decides whether the gauge may appear.
    _showDownloadProgress = isShowDownloadProgress;
    ++_referenceCount;
    // Calls off a hide that is already pending. After a Hide at 10.0 the deadline is 10.2; a Show
    // at 10.1 moves it out of reach and the layer stays up.
    _hideTime = never;
    // While the start-up scene is loaded the wait is counted, but a layer that is down stays down
    // and IsShow remains false.
    if (_isShow || Scenes::IsLoaded(Scenes::START_UP))
        return true;
    _root->SetActive(true);
    _loadingAnimObj->SetActive(true);
    _isShow = true;
    return true;
}

void YarboIndicatorManager::Hide(bool force)
{
    // With two waits the first Hide leaves 1 and returns, the second reaches 0 and sets the
    // deadline. A surplus Hide gives -1, which HideSoon puts back to 0.
    if (!force && --_referenceCount >= 1)
        return;
    HideSoon();
}

void YarboIndicatorManager::HideSoon()
{
    _referenceCount = 0;
    _hideTime = Clock::Now() + 0.2;
}

void YarboIndicatorManager::CallBackDownload(DownloadStatus status)
{
    switch (status)
    {
    case DownloadStatus::DOWNLOAD_START:
    case DownloadStatus::DOWNLOAD_RETRY:
        Show(true);
        break;
    case DownloadStatus::API_REQUEST_SEND:
        Show(false);
        break;
    case DownloadStatus::DOWNLOAD_END:
    case DownloadStatus::API_REQUEST_END:
        Hide(false);
        break;
    // These drop the whole count, not just one wait.
    case DownloadStatus::DOWNLOAD_ERROR:
    case DownloadStatus::DOWNLOAD_CANCEL:
    case DownloadStatus::API_REQUEST_ERROR:
    case DownloadStatus::API_REQUEST_CANCEL:
        HideSoon();
        break;
    }
}

void YarboIndicatorManager::Update()
{
    if (!_isShow)
        return;
    ShowProgress();
    if (Clock::Now() < _hideTime)
        return;
    _root->SetActive(false);
    _loadingAnimObj->SetActive(false);
    _isShow = false;
}

void YarboIndicatorManager::ShowProgress()
{
    const auto progress = ResourceManager::GetAssetBundleDownloadProcessInfo();
    // The size test also keeps a total of 0 away from the division below. 1 MiB of 4 MiB gives
    // 0.25, shown as 25.00%.
    const bool shows = _showDownloadProgress && progress.totalSize > _showByteCount;
    _downloadProgressObj->SetActive(shows);
    if (!shows)
        return;
    const float share = static_cast<float>(progress.downloadedSize) / static_cast<float>(progress.totalSize);
    _downloadProgressGauge->SetValue(share);
    _downloadProgressText->SetText(FormatText("{0:F2}%", share * 100));
}

void YarboIndicatorManager::SetResolution(bool isLandscape)
{
    _canvas->SetCanvasResolution(isLandscape);
}
