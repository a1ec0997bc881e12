#pragma once

#include "engine/base/Task.h"

/// The tables of the master-data file as they came, by name. Main thread only.
class MasterDataCache
{
public:
    /// How many bytes behind every text may be read as well: the JSON reader takes the text in blocks.
    static constexpr std::size_t Padding = 64;

    /// Reads the downloaded file on a worker thread and then puts its tables in force, all at once. When the file
    /// cannot be read or is damaged it throws a std::runtime_error, and the earlier tables stay in force.
    static Task<> LoadMasterData();

    /// The same with the file at the path, and at once.
    static void LoadAll(const std::string& path);

    /// Puts the tables of an inflated file in force, with the same failure.
    static void Use(std::string content);

    /// The table's JSON text. Throws a std::runtime_error when there is no table of that name.
    static std::string_view Find(std::string_view csvName);
    static bool IsExists(std::string_view csvName);

    /// Whether a file was ever loaded.
    static bool IsReady();
};
