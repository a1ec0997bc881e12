/*
 * Downloads a list of bundles and shows the progress beside either the members or a movie.
 * OnCreate starts the screen and the download side by side; Update then polls the resource
 * manager, passes the figures to the gauge and closes when the counts meet. Both ways out lead
 * through BackToTitle, where _finish decides which status the caller gets. From OnCreate to
 * Destroyed, isDownloadingView is set.
 */
#include "shell/download/DownloadingViewController.h"

#include "controls/button/BaseTextButton.h"
#include "controls/gauge/CommonGauge.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/text/BaseText.h"
#include "core/corelib/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "resources/ResourceManager.h"
#include "shell/YarboIndicatorManager.h"
#include "shell/YarboInitialStatusManager.h"
#include "shell/download/DownloadingMovieArea.h"
#include "shell/download/DownloadingProfileType.h"

COMPONENT(DownloadingFullScreen, OnClickTitle, OnClickChange)
COMPONENT(DownloadingViewController)

void DownloadingFullScreen::OnCreateProcess(std::function<void()> onClickTitle)
{
    _onClickTitle = std::move(onClickTitle);
    YarboSoundManager::Instance().PauseBgm();
    ShowProfiles().Forget();
}

Task<> DownloadingFullScreen::ShowProfiles()
{
    _profileType->Initialize(co_await DownloadingProfileType::LoadProfiles(DestroyToken()));
    // The player may have changed to the movie while the pictures were loading; the carousel is
    // then ready but stays hidden until he changes back.
    if (!_isMovieType)
        _profileType->Show();
}

void DownloadingFullScreen::OnClickChange()
{
    _isMovieType = !_isMovieType;
    // The button names what the next tap brings, not what is on screen.
    _changeButton->SetText(_isMovieType ? _showProfilesLabel : _showMovieLabel);
    if (_isMovieType)
    {
        _profileType->Hide();
        _movieArea->Show();
    }
    else
    {
        _movieArea->Hide();
        _profileType->Show();
    }
}

void DownloadingFullScreen::UpdateProcess(const AssetBundleDownloadProcessInfo& processInfo)
{
    // At least 1, so that an unknown or empty total does not divide by zero. 50 of 200 bytes set
    // the gauge to 0.25.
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
    // With nothing to fetch no progress would ever be counted, so the view ends here instead of in
    // Update.
    if (missing.totalCount < 1)
        DownloadEnd();
    else
        co_await ResourceManager::DownloadAsset(
            _context.downloadList,
            {.includeDependencies = true, .isHashList = _context.isHashAssetBundle, .force = true});
}

void DownloadingViewController::Update()
{
    if (_finish)
        return;
    const auto progress = ResourceManager::GetAssetBundleDownloadProcessInfo();
    // Before the download has begun both counts may be 0, and the comparison below would take that
    // for the end.
    if (progress.totalCount == 0)
        return;
    _fullScreen->UpdateProcess(progress);
    if (progress.downloadedCount == progress.totalCount)
        DownloadEnd();
}

void DownloadingViewController::DownloadEnd()
{
    // Set before closing: it makes the status SUCCESS_CLOSE, and it keeps Update from closing a
    // second time. The title button leaves it false, which gives ERROR_CLOSE.
    _finish = true;
    BackToTitle();
}

void DownloadingViewController::BackToTitle()
{
    Close(_finish ? ViewCallBackStatus::SUCCESS_CLOSE : ViewCallBackStatus::ERROR_CLOSE);
}

void DownloadingViewController::Destroyed()
{
    YarboInitialStatusManager::Instance().isDownloadingView = false;
    YarboSoundManager::Instance().ResumeBgm();
}
