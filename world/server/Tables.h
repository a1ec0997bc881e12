#pragma once

#include "engine/base/Json.h"
#include "engine/base/Log.h"

#include <memory>
#include <typeindex>

namespace server
{

/// The master tables as text, by name ("/card"), and their rows in whatever record an endpoint reads them with:
///
///     struct CardRow : Record { static constexpr const char* Table = "/card"; int id = 0; ... };
///     const CardRow* card = tables.Find<CardRow>(cardId);
class Tables
{
public:
    /// From the packed file that the game downloads, or from the folder of its sources.
    static Tables FromFile(const std::string& path);
    static Tables FromFolder(const std::string& path);

    /// Empty when the table is missing or cannot be read.
    template<class Row>
    const std::vector<Row>& All(const std::string& name = Row::Table) const
    {
        std::shared_ptr<void>& rows = _rows[{name, typeid(Row)}];
        if (!rows)
        {
            auto table = std::make_shared<Table<Row>>();
            if (const std::string error = ReadJson(Text(name), *table); !error.empty())
                LogError("table {}: {}", name, error);
            rows = std::move(table);
        }
        return static_cast<const Table<Row>*>(rows.get())->data;
    }

    template<class Row>
    const Row* Find(int id) const
    {
        const std::vector<Row>& rows = All<Row>();
        const auto row = std::ranges::find(rows, id, &Row::id);
        return row == rows.end() ? nullptr : &*row;
    }

    /// A value of the constant table, 0 or empty when it has none.
    int ConstantNumber(int id) const;
    std::string ConstantText(int id) const;

private:
    template<class Row>
    struct Table : Record
    {
        std::vector<Row> data;
        FIELDS(Record, data)
    };

    std::string_view Text(const std::string& name) const;

    std::map<std::string, std::string, std::less<>> _texts;
    mutable std::map<std::pair<std::string, std::type_index>, std::shared_ptr<void>> _rows; // parsed when first read
};

/// The entries of lists such as "10-2001|20-2002": numbers joined by "-", entries by "|".
std::vector<std::vector<int>> NumberLists(std::string_view text);

} // namespace server
