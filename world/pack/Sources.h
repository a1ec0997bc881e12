#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace pack
{

/// All files below a folder, read at once, by their paths in it.
class Sources
{
public:
    struct File
    {
        std::string text;
        std::string hash;
    };

    explicit Sources(const std::string& folder);

    const File* Find(const std::string& path) const;
    /// In the order of their paths.
    const std::map<std::string, File>& All() const { return _files; }
    /// The paths that begin so.
    std::vector<std::string> Below(std::string_view start) const;

private:
    std::map<std::string, File> _files;
};

/// What one bundle was made of. A file that was looked for in vain counts too: the bundle changes when it appears.
class Inputs
{
public:
    explicit Inputs(const Sources& sources) : _sources(sources) {}

    const std::string* Read(const std::string& path);
    const std::map<std::string, std::string>& Hashes() const { return _hashes; }

    /// Whether these files still have these hashes.
    static bool AreSame(const Sources& sources, const std::map<std::string, std::string>& hashes);

private:
    const Sources& _sources;
    std::map<std::string, std::string> _hashes;
};

} // namespace pack
