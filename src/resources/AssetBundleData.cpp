/*
 * Turns compressed JSON lists into records and decides which names may serve as stored names. Both
 * readers share one template, which turns a parse error into an exception; the catalog reader then
 * checks each row's name before using it as a key.
 */
#include "resources/AssetBundleData.h"

#include "core/corelib/FileUtil.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"

#include <stdexcept>

namespace
{
template<class List>
List ReadList(std::string_view file, const char* name)
{
    List list;
    if (const std::string error = ReadJson(FileUtil::LoadFromCompressedJson(file), list); !error.empty())
        throw std::runtime_error(fmt::format("the {} is damaged: {}", name, error));
    return list;
}
} // namespace

AssetBundleCatalog ReadCatalog(std::string_view file)
{
    AssetBundleCatalog catalog;
    for (AssetBundleData& row : ReadList<AssetBundleDataList>(file, "catalog").data)
    {
        // When a name occurs twice, the later row replaces the earlier.
        if (IsStoredName(row.assetBundleName))
            catalog.insert_or_assign(row.assetBundleName, std::move(row));
        else
            LogError("catalog: \"{}\" is no stored name", row.assetBundleName);
    }
    return catalog;
}

AssetBundleStreamingIncludedData ReadPackageList(std::string_view file)
{
    return ReadList<AssetBundleStreamingIncludedData>(file, "package list");
}

bool IsStoredName(std::string_view name)
{
    constexpr std::string_view digits = "0123456789abcdef";
    // The length is tested first, so that name[2] exists. The first search yields 2 only if both
    // characters before the slash are digits.
    return name.size() == 41 && name[2] == '/' && name.find_first_not_of(digits) == 2 &&
           name.find_first_not_of(digits, 3) == std::string_view::npos;
}
