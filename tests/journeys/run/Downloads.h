#pragma once

#include <string>

/// The download folder of a device that has everything. It is kept beside the content, and the game itself brings it up
/// to date after a packing; journeys get links to its files.
class Downloads
{
public:
    /// Holds off the other journeys while it lives.
    explicit Downloads(const std::string& content);
    ~Downloads();
    Downloads(const Downloads&) = delete;
    Downloads& operator=(const Downloads&) = delete;

    /// False when the game failed at it.
    bool Update(const std::string& gameSettings);
    void CopyTo(const std::string& dataFolder) const;

private:
    std::string _content;
    std::string _folder;
    int _lock;
};
