#pragma once

#include "world/pack/Tables.h"

namespace pack
{

/// One asset to be made for a bundle.
struct PlannedAsset
{
    enum class Kind
    {
        Layout,  // `source` is its file, or the series of which `recipe` is one
        Picture, // `recipe` is that of a picture
        Sound,   // `recipe` is that of a sound
        File,    // `source` is taken over as it is
        Movie,   // `recipe` is that of a movie, or without one `source` is its file; alone in its bundle
    };
    std::string name;
    Kind kind;
    std::string source;
    std::string recipe;
};

/// One bundle to be made.
struct PlannedBundle
{
    std::string source; // where it is written, for messages
    std::vector<PlannedAsset> assets;

    bool IsMovie() const { return assets.size() == 1 && assets[0].kind == PlannedAsset::Kind::Movie; }

    /// All that decides the bundle's content apart from the files that its making reads.
    std::string Description() const;
};

using Plan = std::map<std::string, PlannedBundle, std::less<>>;

/// Which bundles the sources ask for; assets/README.md says how.
Plan MakePlan(const Sources& sources, const Tables& tables, std::vector<std::string>& problems);

} // namespace pack
