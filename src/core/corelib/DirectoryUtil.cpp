/*
 * Creates folders, or empties them by removing the whole tree and creating them again.
 */
#include "core/corelib/DirectoryUtil.h"

void DirectoryUtil::CreateIfNotExists(const std::string& dir)
{
    std::filesystem::create_directories(dir);
}

void DirectoryUtil::TrancateDirctory(const std::string& dir)
{
    std::filesystem::remove_all(dir);
    CreateIfNotExists(dir);
}
