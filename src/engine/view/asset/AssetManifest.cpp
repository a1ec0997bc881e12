/*
 * Parses a table of which bundle needs which others and answers questions about it. A line holds a
 * bundle, a tab and the names it needs, parted by spaces: "a\tb c" says that a needs b and c.
 */
#include "engine/view/asset/Asset.h"

namespace engine
{

AssetManifest::AssetManifest(std::string_view text)
{
    while (!text.empty())
    {
        const std::size_t end = std::min(text.find('\n'), text.size());
        const std::string_view line = text.substr(0, end);
        // The last line may lack its newline; end + 1 would then lie past the text, which
        // remove_prefix does not allow.
        text.remove_prefix(std::min(end + 1, text.size()));

        const std::size_t tab = std::min(line.find('\t'), line.size());
        // A line without a tab still makes an entry, with no needs. A repeated bundle adds to its
        // earlier list.
        auto& needs = _direct[std::string(line.substr(0, tab))];
        for (std::size_t at = tab; at < line.size();)
        {
            const std::size_t start = line.find_first_not_of("\t ", at);
            if (start == std::string_view::npos)
                break;
            at = std::min(line.find(' ', start), line.size());
            needs.emplace_back(line.substr(start, at - start));
        }
    }
}

std::vector<std::string> AssetManifest::DirectDependencies(std::string_view bundle) const
{
    const auto found = _direct.find(bundle);
    return found == _direct.end() ? std::vector<std::string>() : found->second;
}

std::vector<std::string> AssetManifest::AllDependencies(std::string_view bundle) const
{
    std::vector<std::string> all = DirectDependencies(bundle);
    std::set<std::string, std::less<>> known(all.begin(), all.end());
    known.emplace(bundle);
    // The list grows while it is walked, hence the index: push_back would invalidate iterators.
    // Known names are not added again, so a circle such as a to b to a comes to an end.
    for (std::size_t i = 0; i < all.size(); ++i)
        for (std::string& more : DirectDependencies(all[i]))
            if (known.insert(more).second)
                all.push_back(std::move(more));
    // Still there only if the bundle names itself directly.
    std::erase(all, bundle);
    return all;
}

} // namespace engine
