#pragma once

#include <string>

namespace server
{

/// The folder in which a server keeps players and keys. Only its owner may look inside, and while the object lives no
/// other server uses it.
class DataFolder
{
public:
    /// Makes the folder when there is none. Throws std::runtime_error when another server has it.
    explicit DataFolder(const std::string& path);
    ~DataFolder();
    DataFolder(const DataFolder&) = delete;
    DataFolder& operator=(const DataFolder&) = delete;

private:
    int _folder;
};

} // namespace server
