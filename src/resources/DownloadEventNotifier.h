#pragma once

#include "core/corelib/VyxServiceConnectingDelegate.h"
#include "engine/base/Event.h"

/// Tells any number of listeners how downloads and requests are doing. It hears of them from its first use on.
class DownloadEventNotifier
{
public:
    using DownloadStatus = VyxServiceConnectingDelegate::DownloadStatus;

    static DownloadEventNotifier& Instance()
    {
        static DownloadEventNotifier instance;
        return instance;
    }

    Event<DownloadStatus>& DownloadObservable() { return _downloadSubject; }

private:
    DownloadEventNotifier()
    {
        VyxServiceConnectingDelegate::SetDownloadDelegate([this](DownloadStatus status)
                                                          { _downloadSubject.Publish(status); });
    }

    Event<DownloadStatus> _downloadSubject;
};
