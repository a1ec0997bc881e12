#pragma once

#include <optional>
#include <string>
#include <string_view>

struct zip;

namespace engine
{

/// Reads the files of a ZIP archive in memory, which has to outlive it.
class Archive
{
public:
    explicit Archive(std::string_view bytes);
    ~Archive();
    Archive(const Archive&) = delete;
    Archive& operator=(const Archive&) = delete;

    /// What is wrong with the archive as a whole; empty when it could be opened.
    const std::string& Error() const { return _error; }

    /// Empty when the file is missing, damaged or too large to be one of ours.
    std::optional<std::string> Read(const std::string& file) const;

private:
    zip* _zip = nullptr;
    std::string _error;
};

} // namespace engine
