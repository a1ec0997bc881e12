/*
 * Builds a table's name from its path, replacing each "{n}", with n a single digit, by the key at
 * that index.
 */
#include "masterdata/KeyedMasterDataAccessor.h"

std::string KeyedTableName(std::string_view path, std::span<const int> keys)
{
    std::string name;
    for (std::size_t at = 0; at < path.size(); at++)
    {
        if (path[at] != '{')
        {
            name += path[at];
            continue;
        }
        const auto key = static_cast<std::size_t>(path[at + 1] - '0');
        name += std::to_string(keys[key]);
        // Together with the loop's own step this passes all three characters.
        at += 2;
    }
    return name;
}
