#include "shell/download/DownloadingViewController.h"

#include "controls/gauge/CommonGauge.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/text/BaseText.h"
#include "core/corelib/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "resources/ResourceManager.h"
#include "shell/YarboIndicatorManager.h"
#include "shell/YarboInitialStatusManager.h"

COMPONENT(DownloadingFullScreen, OnClickTitle)
COMPONENT(DownloadingViewController)

void DownloadingFullScreen::OnCreateProcess(std::function<void()> onClickTitle)
{
    _onClickTitle = std::move(onClickTitle);
    YarboSoundManager::Instance().PauseBgm();
}

void DownloadingFullScreen::UpdateProcess(const AssetBundleDownloadProcessInfo& processInfo)
{
    const double total = static_cast<double>(std::max<std::int64_t>(processInfo.totalSize, 1));
    _gauge->SetValue(static_cast<float>(static_cast<double>(processInfo.downloadedSize) / total));
    downloadSize->SetText(StringUtil::GetBytesReadable(processInfo.downloadedSize, "F2") + "/" +
                          StringUtil::GetBytesReadable(processInfo.totalSize, "F2"));
}

void DownloadingFullScreen::OnClickTitle()
{
    if (_onClickTitle)
        _onClickTitle();
}

void DownloadingViewController::OnCreate()
{
    YarboInitialStatusManager::Instance().isDownloadingView = true;
    _fullScreen->OnCreateProcess([this] { BackToTitle(); });
    Download().Forget();
}

Task<> DownloadingViewController::Download()
{
    const auto missing = co_await ResourceManager::GetDownloadInfoAsync(_context.downloadList, true, true);
    YarboIndicatorManager::Instance()->Hide(false);
    if (missing.totalCount < 1)
        DownloadEnd();
    else
        co_await ResourceManager::DownloadAsset(_context.downloadList, true, _context.isHashAssetBundle, true);
}

void DownloadingViewController::Update()
{
    if (_finish)
        return;
    const auto progress = ResourceManager::GetAssetBundleDownloadProcessInfo();
    if (progress.totalCount == 0)
        return;
    _fullScreen->UpdateProcess(progress);
    if (progress.downloadedCount == progress.totalCount)
        DownloadEnd();
}

void DownloadingViewController::DownloadEnd()
{
    _finish = true;
    BackToTitle();
}

void DownloadingViewController::BackToTitle()
{
    YarboSoundManager::Instance().ResumeBgm();
    Close(_finish ? ViewCallBackStatus::SUCCESS_CLOSE : ViewCallBackStatus::ERROR_CLOSE);
}

void DownloadingViewController::Destroyed()
{
    YarboInitialStatusManager::Instance().isDownloadingView = false;
}
