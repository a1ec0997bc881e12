#pragma once

#include "masterdata/MasterDataCache.h"
#include "masterdata/MasterDataFile.h"

/// Puts these tables in force in place of all others, each as its rows in JSON:
///     MasterTables({{"/member", R"([{"id": 1, "name": "Haru"}])"}});
struct MasterTables
{
    explicit MasterTables(std::initializer_list<std::pair<std::string_view, std::string_view>> tables)
    {
        std::string content;
        for (const auto& [name, rows] : tables)
            MasterDataFile::Append(content, name, fmt::format(R"({{"data": {}}})", rows));
        MasterDataCache::Use(std::move(content));
    }
};
