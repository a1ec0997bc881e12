/*
 * Moves a file by renaming it, and creates the target's folder when needed.
 */
#include "resources/ReceivedFile.h"

#include "engine/base/Log.h"

bool MoveReceivedFile(const std::string& from, const std::string& to)
{
    std::error_code failure;
    std::filesystem::rename(from, to, failure);
    // A missing source gives the same error as a missing target folder; then the second rename
    // fails too.
    if (failure == std::errc::no_such_file_or_directory)
    {
        std::filesystem::create_directories(std::filesystem::path(to).parent_path(), failure);
        std::filesystem::rename(from, to, failure);
    }
    if (failure)
        LogError("cannot move a received file to {}: {}", to, failure.message());
    return !failure;
}
