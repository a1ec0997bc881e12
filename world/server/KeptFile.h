#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace server
{

/// A file without which a player would lose something. A copy lies beside it, and what cannot be read is set aside,
/// never overwritten.
struct KeptFile
{
    std::string path;

    std::string Copy() const { return path + ".copy"; }

    /// Gives the file's text to the function or, when that finds it damaged and answers false, the copy's. False when
    /// there is no sound one. Throws std::runtime_error when the only one cannot be read: it may be whole.
    bool Read(const std::function<bool(const std::string& text)>& take) const;

    /// Throws std::runtime_error when it cannot be written; the old one is whole then.
    void Write(std::string_view text) const;

    /// Gives a file a name of its own, if it is there.
    static void SetAside(const std::string& path);
};

} // namespace server
