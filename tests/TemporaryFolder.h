/*
 * Makes a folder for a test and removes it with its contents.
 */
#pragma once

#include <cstdlib>
#include <filesystem>
#include <string>

/// A new, empty folder that is gone with the object.
struct TemporaryFolder
{
    std::string path;

    explicit TemporaryFolder(const std::filesystem::path& parent = std::filesystem::temp_directory_path())
        : path((parent / "test-XXXXXX").string())
    {
        // mkdtemp writes the chosen name over the six X in path itself.
        if (!mkdtemp(path.data()))
            std::abort();
    }
    ~TemporaryFolder() { std::filesystem::remove_all(path); }
    // A copy would remove the folder under the other.
    TemporaryFolder(const TemporaryFolder&) = delete;
    TemporaryFolder& operator=(const TemporaryFolder&) = delete;
};
