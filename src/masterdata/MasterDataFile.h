#pragma once

#include <string_view>
#include <unordered_map>

/// The inflated master-data file: records of a table's name and its JSON text, end to end.
struct MasterDataFile
{
    /// Table name to text, both as views into the content.
    using Tables = std::unordered_map<std::string_view, std::string_view>;

    /// Adds every table; a later one replaces an earlier one of the same name. False when the content ends inside a
    /// record; the tables before that record are there all the same.
    [[nodiscard]] static bool Split(std::string_view content, Tables& tables);
};
