#pragma once

#include "core/corelib/Singleton.h"

/// How far start-up has come, and what is going on with the whole screen.
struct YarboInitialStatusManager : Singleton<YarboInitialStatusManager>
{
    bool isInitDone = false;            // start-up ran; for good
    bool isEnvironmentPrepared = false; // settings, tables and downloads are as the server wants them
    bool isDownloadingView = false;     // the download screen is open, and shows progress itself
    bool isOrientationChanging = false; // the screen is being turned
};
