/*
 * Reads a file on a worker and turns a std::runtime_error into an empty result.
 */
#include "resources/ResourceFileUtil.h"

#include "core/corelib/FileUtil.h"
#include "engine/base/Log.h"
#include "engine/base/Worker.h"

Task<std::optional<std::string>> ResourceFileUtil::LoadByteFromStreaming(std::string path, CancelToken ct)
{
    std::optional<std::string> bytes;
    try
    {
        bytes = co_await OnWorker([path] { return FileUtil::Read(path); });
    }
    catch (const std::runtime_error& failure)
    {
        LogError("{}", failure.what());
    }
    // Checked after the read, so a cancelled caller gets the exception whether or not there are
    // bytes.
    ct.ThrowIfCancelled();
    co_return bytes;
}
