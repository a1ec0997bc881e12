#pragma once

#include <string>
#include <string_view>
#include <unordered_map>

/// The inflated master-data file: records of a table's name and its JSON text, end to end.
struct MasterDataFile
{
    /// Table name to text, both as views into the content.
    using Tables = std::unordered_map<std::string_view, std::string_view>;

    /// Adds every table; a later one replaces an earlier one of the same name. Throws a std::runtime_error that names
    /// the record inside which the content ends; the tables before that record are there all the same.
    static void Split(std::string_view content, Tables& tables);

    /// Adds one record to the content.
    static void Append(std::string& content, std::string_view name, std::string_view text);
};
