#pragma once

#include "engine/base/Task.h"

/// Reads files that come with the program.
struct ResourceFileUtil
{
    /// Nothing when the file cannot be read; the log says why.
    static Task<std::optional<std::string>> LoadByteFromStreaming(std::string path, CancelToken ct = {});
};
