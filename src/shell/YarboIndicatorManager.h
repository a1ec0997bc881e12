#pragma once

#include "core/corelib/SingletonComponent.h"
#include "core/corelib/VyxServiceConnectingDelegate.h"

class BaseText;
class CommonGauge;
class CanvasInitializer;

/// The layer that shows the player to wait, over everything else. It counts who waits, and goes 0.2 s after the last
/// one, so that waits in a row do not flicker. Requests and downloads show it by themselves.
class YarboIndicatorManager : public SingletonComponent<YarboIndicatorManager>
{
public:
    Ptr<Node> _root;
    Ptr<Node> _loadingAnimObj;
    Ptr<Node> _downloadProgressObj;
    Ptr<CommonGauge> _downloadProgressGauge;
    Ptr<BaseText> _downloadProgressText;
    Ptr<CanvasInitializer> _canvas;
    FIELDS(Component, _root, _loadingAnimObj, _downloadProgressObj, _downloadProgressGauge, _downloadProgressText,
           _canvas)

    /// Shows it as long as the object lives.
    class Wait
    {
    public:
        explicit Wait(bool isShowDownloadProgress = false)
        {
            if (auto* indicator = Instance())
                _counts = indicator->Show(isShowDownloadProgress);
        }
        ~Wait()
        {
            if (auto* indicator = Instance(); indicator && _counts)
                indicator->Hide(false);
        }
        Wait(const Wait&) = delete;
        Wait& operator=(const Wait&) = delete;

    private:
        bool _counts = false;
    };

    /// False when it refuses, because something else tells the player to wait or asks for a decision.
    bool Show(bool isShowDownloadProgress);
    /// With `force`, whoever else waits.
    void Hide(bool force);
    bool IsShow() const { return _isShow; }

    void SetResolution(bool isLandscape);

protected:
    void OnAwake() override;
    void Update() override;

private:
    using DownloadStatus = VyxServiceConnectingDelegate::DownloadStatus;

    void CallBackDownload(DownloadStatus status);
    void ShowProgress();
    void HideSoon();

    static constexpr std::int64_t _showByteCount = 512 * 1024; // smaller downloads are over before a gauge is read
    static constexpr double never = std::numeric_limits<double>::max();

    int _referenceCount = 0;
    double _hideTime = never;
    bool _isShow = false;
    bool _showDownloadProgress = false;
};
