#pragma once

#include "masterdata/BaseDto.h"

/// A table's path as a template argument: "/card", or with a number for each key "/event/krs/{0}/date/{1}".
template<std::size_t Size>
struct TablePath
{
    char text[Size];

    consteval TablePath(const char (&path)[Size]) { std::copy_n(path, Size, text); }
    constexpr operator std::string_view() const { return {text, Size - 1}; }
    constexpr int CountKeys() const { return static_cast<int>(std::ranges::count(text, '{')); }
};

/// Where the rows of each id stand. Of rows with the same id the last one counts.
class RowIndex
{
public:
    void Reserve(std::size_t rows) { _entries.reserve(rows); }
    void Add(int id) { _entries.push_back({id, static_cast<int>(_entries.size())}); }
    void Sort();
    /// -1 when no row has the id.
    int Find(int id) const;

private:
    struct Entry
    {
        int id;
        int place;
    };
    std::vector<Entry> _entries; // by rising id, then place
};

/// About how many rows the table has.
std::size_t EstimateRows(std::string_view csvName);

/// Reads a table's text into a record with the field `data`. Throws a std::runtime_error that names the table.
void ReadTable(std::string_view csvName, const RecordType& type, void* record);

/// What to throw when a table lacks a row that must be there, by its id or by what it was looked for.
std::runtime_error MissingRow(std::string_view csvName, int id);
std::runtime_error MissingRow(std::string_view csvName, std::string_view what);

/// The JSON of one table.
template<class Row>
struct BaseMasterData : Record
{
    std::vector<Row> data;
    FIELDS(Record, data)
};

/// The rows of one table, in its order, and by id. A row type with a function Prepare has it called on every row once
/// the table is read.
template<class Row>
class MasterDataTable
{
public:
    enum class Repeated
    {
        KeepAll,
        KeepLast, // in the place of the first
    };

    MasterDataTable() = default;
    MasterDataTable(std::string_view csvName, Repeated repeated)
    {
        BaseMasterData<Row> read;
        read.data.reserve(EstimateRows(csvName)); // moving the rows as the list grows takes as long as reading them
        ReadTable(csvName, RecordTypeOf<BaseMasterData<Row>>(), &read);
        _rows = std::move(read.data);
        if (repeated == Repeated::KeepLast)
            DropRepeated();
        _index.Reserve(_rows.size());
        for (Row& row : _rows)
        {
            _index.Add(row.id);
            if constexpr (requires { row.Prepare(); })
                row.Prepare();
        }
        _index.Sort();
    }

    const std::vector<Row>& All() const { return _rows; }

    const Row* Find(int id) const
    {
        const int place = _index.Find(id);
        return place < 0 ? nullptr : &_rows[static_cast<std::size_t>(place)];
    }

private:
    void DropRepeated()
    {
        std::unordered_map<int, std::size_t> places;
        for (std::size_t i = 0; i < _rows.size(); i++)
        {
            const std::size_t place = places.try_emplace(_rows[i].id, places.size()).first->second;
            if (place != i)
                _rows[place] = std::move(_rows[i]);
        }
        _rows.erase(_rows.begin() + static_cast<std::ptrdiff_t>(places.size()), _rows.end());
    }

    std::vector<Row> _rows;
    RowIndex _index;
};
