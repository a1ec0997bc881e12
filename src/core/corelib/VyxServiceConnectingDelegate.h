#pragma once

#include <functional>
#include <string>

/// How requests and downloads tell the app of their state, without knowing who shows it.
class VyxServiceConnectingDelegate
{
public:
    enum class DownloadStatus : int
    {
        DOWNLOAD_START = 0,
        DOWNLOAD_END = 1,
        DOWNLOAD_ERROR = 2,
        DOWNLOAD_CANCEL = 3,
        DOWNLOAD_RETRY = 4,
        API_REQUEST_SEND = 5,
        API_REQUEST_END = 6,
        API_REQUEST_ERROR = 7,
        API_REQUEST_CANCEL = 8,
    };
    using DownloadCallBack = std::function<void(DownloadStatus status)>;

    static void SetDownloadDelegate(DownloadCallBack callback) { _downloadCallBack = std::move(callback); }
    static void Invoke(DownloadStatus status)
    {
        if (_downloadCallBack)
            _downloadCallBack(status);
    }

    /// For who wants to hear of each bundle that has arrived.
    using FileDownloadedCallBack = std::function<void(const std::string& assetBundleHash)>;
    inline static FileDownloadedCallBack fileDownloadedCallback;
    static void FileDownloadedInvoke(const std::string& assetBundleHash)
    {
        if (fileDownloadedCallback)
            fileDownloadedCallback(assetBundleHash);
    }

private:
    inline static DownloadCallBack _downloadCallBack;
};
