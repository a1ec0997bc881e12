#pragma once

#include "resources/AssetBundleDownloader.h"
#include "shell/view/BaseLayoutViewController.h"

class BaseText;
class BaseTextButton;
class CommonGauge;
class DownloadingMovieArea;
class DownloadingProfileType;

/// The bundles that the download screen fetches.
struct DownloadUIViewContext
{
    std::vector<std::string> downloadList;
    bool isHashAssetBundle = true; // the names are stored names
};

/// What the download screen shows.
class DownloadingFullScreen : public Component
{
public:
    Ptr<BaseText> downloadSize;
    Ptr<CommonGauge> _gauge;
    Ptr<DownloadingMovieArea> _movieArea;
    Ptr<DownloadingProfileType> _profileType;
    Ptr<BaseTextButton> _changeButton;
    std::string _showMovieLabel;
    std::string _showProfilesLabel;
    FIELDS(Component, downloadSize, _gauge, _movieArea, _profileType, _changeButton, _showMovieLabel,
           _showProfilesLabel)

    void OnCreateProcess(std::function<void()> onClickTitle);
    void UpdateProcess(const AssetBundleDownloadProcessInfo& processInfo);
    void OnClickTitle();
    /// From the members to the movie, and back.
    void OnClickChange();

private:
    Task<> ShowProfiles();

    bool _isMovieType = false;
    std::function<void()> _onClickTitle;
};

/// Fetches a list of bundles while the player watches, and closes by itself when all are there. The title button closes
/// it early; the answer is no then, and the download goes on.
class DownloadingViewController : public BaseLayoutViewController
{
public:
    static inline const LayoutOf<DownloadingViewController> LAYOUT{LayoutUiViewName::DOWNLOADING_VIEW};

    Ptr<DownloadingFullScreen> _fullScreen;
    FIELDS(BaseLayoutViewController, _fullScreen)

    void SetData(const DownloadUIViewContext& context) { _context = context; }

protected:
    void OnCreate() override;
    void Update() override;
    void Destroyed() override;

private:
    Task<> Download();
    void DownloadEnd();
    void BackToTitle();

    DownloadUIViewContext _context;
    bool _finish = false;
};
