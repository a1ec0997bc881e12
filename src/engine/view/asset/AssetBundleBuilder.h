#pragma once

#include "engine/view/asset/Asset.h"

namespace engine
{

/// Makes the bytes of an asset bundle; the same assets always give the same bytes.
class AssetBundleBuilder
{
public:
    /// Fills in the rest of an entry that has a name, and for a sprite its border and so on.
    void Add(AssetType type, AssetIndex::Entry entry, std::string bytes, std::string_view extension);

    std::string Build() const;

private:
    AssetIndex _index;
    std::vector<std::string> _contents;
};

} // namespace engine
