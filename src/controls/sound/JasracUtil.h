#pragma once

#include "engine/base/Task.h"

#include <vector>

struct JasracUtil
{
    /// Reports downloaded music to the server, which counts it for its authors, and remembers that it did.
    static Task<> SendMusicDownloadLog(std::vector<int> downloadMusicIdList);
};
