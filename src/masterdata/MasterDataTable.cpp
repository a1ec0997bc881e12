/*
 * Reads a table's JSON from the cache into records and finds rows by id. RowIndex is filled with
 * Add in row order and must be sorted before Find, which searches by halves.
 */
#include "masterdata/MasterDataTable.h"

#include "engine/base/Json.h"
#include "masterdata/MasterDataCache.h"

void RowIndex::Sort()
{
    const auto isBefore = [](const Entry& a, const Entry& b)
    { return std::pair(a.id, a.place) < std::pair(b.id, b.place); };
    if (!std::ranges::is_sorted(_entries, isBefore)) // most tables are
        std::ranges::sort(_entries, isBefore);
}

int RowIndex::Find(int id) const
{
    // Steps back from the first greater id to the last equal one. With (5,0), (5,3), (7,1) the id
    // 5 gives place 3.
    const auto after = std::ranges::upper_bound(_entries, id, {}, &Entry::id);
    return after != _entries.begin() && std::prev(after)->id == id ? std::prev(after)->place : -1;
}

std::size_t EstimateRows(std::string_view csvName)
{
    constexpr std::size_t sampleSize = 65536;
    const std::string_view text = MasterDataCache::Find(csvName);
    const std::string_view sample = text.substr(0, sampleSize);
    // Counts braces in the sample and scales up: 300 in 65536 of 131072 bytes give 600. Nested
    // objects raise the estimate, which only reserves memory.
    const auto rows = static_cast<std::size_t>(std::ranges::count(sample, '{'));
    return sample.empty() ? 0 : rows * text.size() / sample.size();
}

void ReadTable(std::string_view csvName, const RecordType& type, void* record)
{
    const std::string_view text = MasterDataCache::Find(csvName);
    const std::string error = ReadJson(text, text.size() + MasterDataCache::Padding, type, record);
    if (!error.empty())
        throw std::runtime_error(fmt::format("master data {}: {}", csvName, error));
}

std::runtime_error MissingRow(std::string_view csvName, int id)
{
    return MissingRow(csvName, std::to_string(id));
}

std::runtime_error MissingRow(std::string_view csvName, std::string_view what)
{
    return std::runtime_error(fmt::format("master data {} has no row {}", csvName, what));
}
