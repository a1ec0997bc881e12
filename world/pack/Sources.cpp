#include "world/pack/Sources.h"

#include "core/corelib/CryptoUtil.h"
#include "core/corelib/FileUtil.h"
#include "world/pack/Parallel.h"

namespace pack
{

Sources::Sources(const std::string& folder)
{
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.is_regular_file() && !entry.path().filename().string().starts_with('.'))
            _files[std::filesystem::relative(entry.path(), folder).string()];

    std::vector<std::pair<const std::string, File>*> files;
    for (auto& file : _files)
        files.push_back(&file);
    ForEach(files.size(),
            [&](std::size_t i)
            {
                File& file = files[i]->second;
                file.text = FileUtil::Read(folder + "/" + files[i]->first);
                file.hash = CryptoUtil::Sha1(file.text);
            });
}

const Sources::File* Sources::Find(const std::string& path) const
{
    const auto found = _files.find(path);
    return found == _files.end() ? nullptr : &found->second;
}

std::vector<std::string> Sources::Below(std::string_view start) const
{
    std::vector<std::string> paths;
    for (auto file = _files.lower_bound(std::string(start)); file != _files.end() && file->first.starts_with(start);
         ++file)
        paths.push_back(file->first);
    return paths;
}

const std::string* Inputs::Read(const std::string& path)
{
    const Sources::File* file = _sources.Find(path);
    _hashes[path] = file ? file->hash : "";
    return file ? &file->text : nullptr;
}

bool Inputs::AreSame(const Sources& sources, const std::map<std::string, std::string>& hashes)
{
    return std::ranges::all_of(hashes,
                               [&](const auto& known)
                               {
                                   const Sources::File* file = sources.Find(known.first);
                                   return known.second == (file ? file->hash : "");
                               });
}

} // namespace pack
