/*
 * Claims a folder for one server by holding an exclusive lock on its open descriptor from
 * construction to destruction.
 */
#include "world/server/DataFolder.h"

#include <cerrno>
#include <fcntl.h>
#include <filesystem>
#include <stdexcept>
#include <sys/file.h>
#include <unistd.h>

namespace server
{

DataFolder::DataFolder(const std::string& path)
{
    std::filesystem::create_directories(path);
    std::filesystem::permissions(path, std::filesystem::perms::owner_all);
    // Closed on exec, so a program started from here does not inherit the descriptor and with it
    // the lock.
    _folder = open(path.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    // Not every file system can lock, and none has to.
    if (flock(_folder, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK)
    {
        // The destructor does not run when the constructor throws.
        close(_folder);
        throw std::runtime_error("Another server already uses " + path + ", perhaps for a game in another window.");
    }
}

DataFolder::~DataFolder()
{
    close(_folder);
}

} // namespace server
