#pragma once

#include "world/pack/Sources.h"

namespace pack
{

/// The tables of the local game, as their files under world/tables/ hold them: "/event/mes/1/lane" is
/// event/mes/1/lane.json.
class Tables
{
public:
    /// Columns in their text form.
    using Row = std::map<std::string, std::string, std::less<>>;

    /// Adds a line to `problems` for every file that cannot be read as a table.
    Tables(const std::string& folder, std::vector<std::string>& problems);

    /// Null when there is no such table.
    const std::vector<Row>* Find(std::string_view table) const;
    const std::map<std::string, std::vector<Row>, std::less<>>& All() const { return _tables; }

    /// What a column refers to, from references.json: "/top.memberId" to "/member". Without a column, what the ids in
    /// the table's own name refer to.
    const std::string* Reference(std::string_view table, std::string_view column = {}) const;

    /// "world/tables/card.json:12", where the row of that table stands.
    std::string Place(const std::string& table, const Row* row) const;

    /// A text with the cells that it names: see NamedCells. `place` is its own file.
    std::string Fill(std::string_view text, std::string_view place) const;

    /// The content of the file that the game loads all tables from.
    std::string Pack() const;

private:
    Sources _sources;
    std::map<std::string, std::string> _filled; // texts by their tables
    std::map<std::string, std::vector<Row>, std::less<>> _tables;
    std::map<std::string, std::string, std::less<>> _references;
};

} // namespace pack
