#pragma once

#include <string>

/// Failures are thrown as std::filesystem::filesystem_error.
struct DirectoryUtil
{
    /// Creates the folder with any missing parents.
    static void CreateIfNotExists(const std::string& dir);

    /// Leaves an empty folder, whatever was there before.
    static void TrancateDirctory(const std::string& dir);
};
