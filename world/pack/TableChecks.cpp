#include "world/pack/TableChecks.h"

#include "core/util/StringUtil.h"
#include "engine/base/Nearest.h"
#include "masterdata/TableList.h"

#include <set>

namespace pack
{

using StringUtil::SplitAtAny;

namespace
{

/// The ids in a table's name: "/event/item/12" by "/event/item/{0}" is 12.
std::vector<std::string> IdsIn(std::string_view name, std::string_view pattern)
{
    const auto steps = SplitAtAny(name, "/");
    const auto places = SplitAtAny(pattern, "/");
    std::vector<std::string> ids;
    for (std::size_t i = 0; i < std::min(steps.size(), places.size()); ++i)
        if (places[i].starts_with('{'))
            ids.push_back(steps[i]);
    return ids;
}

bool Fits(std::string_view name, std::string_view pattern)
{
    const auto steps = SplitAtAny(name, "/");
    const auto places = SplitAtAny(pattern, "/");
    return std::ranges::equal(steps, places,
                              [](const auto& step, const auto& place) { return place == "*" || step == place; });
}

/// An id that a cell holds, and the table that should have it.
struct Pointer
{
    std::string table;
    std::string id; // empty: the table itself has to exist
};

/// "type-id-number", and for draws "type-id-number-weight", each with the event or campaign at its end if it has one.
/// One that is nothing of the kind is taken for a type, which then does not exist.
Pointer PointerOfReward(const std::string& reward, std::size_t ownerPlace)
{
    constexpr std::string_view Tables[] = {
        "",           "/currency", "/card",  "/recovery",    "/item",           "",
        "/accessory", "/ticket",   "/medal", "/event/item/", "/campaign/item/", "/voice",
    };
    const auto parts = SplitAtAny(reward, "-");
    if (parts.size() < 3)
        return {"/reward/type", reward};
    const auto type = std::size_t(std::atoi(parts[0].c_str()));
    if (type >= std::size(Tables) || Tables[type].empty())
        return {"/reward/type", parts[0]};
    std::string table(Tables[type]);
    if (table.ends_with('/'))
        table += parts.size() > ownerPlace ? parts[ownerPlace] : "*";
    return {table, parts[1]};
}

class Checker
{
public:
    Checker(const Tables& tables, std::vector<std::string>& problems) : _tables(tables), _problems(problems) {}

    void Check(const std::string& name, const std::vector<Tables::Row>& rows)
    {
        const TableList::Table* table = TableList::Find(name);
        if (!table)
        {
            std::vector<std::string> known;
            for (const TableList::Table& each : TableList::All())
                known.emplace_back(each.path);
            return Report(name, nullptr, fmt::format("the game reads no such table{}", Nearest(name, known)));
        }
        const std::string pattern(table->path);
        const auto ids = IdsIn(name, pattern);
        if (const std::string* owners = _tables.Reference(pattern))
        {
            const auto owned = SplitAtAny(*owners, " ");
            for (std::size_t i = 0; i < std::min(owned.size(), ids.size()); ++i)
                if (!Exists({FillPath(owned[i], ids, {}), ids[i]}))
                    Report(name, nullptr, fmt::format("{} has no row {}", owned[i], ids[i]));
        }
        std::set<std::string> seen;
        for (const Tables::Row& row : rows)
        {
            if (const auto id = row.find("id"); id != row.end() && !seen.insert(id->second).second)
                Report(name, &row, fmt::format("there are several rows {}", id->second));
            for (const auto& [column, cell] : row)
            {
                if (!table->row->Find(column))
                    ReportColumn(name, row, column, *table->row);
                else if (const std::string* rule = _tables.Reference(pattern, column))
                    for (const Pointer& pointer : PointersIn(cell, *rule, ids, row))
                        if (!Exists(pointer))
                            Report(name, &row,
                                   pointer.id.empty()
                                       ? fmt::format("{} wants the table {}", column, pointer.table)
                                       : fmt::format("{}: {} has no row {}", column, pointer.table, pointer.id));
            }
        }
    }

private:
    static std::vector<Pointer> PointersIn(const std::string& cell, const std::string& rule,
                                           const std::vector<std::string>& ids, const Tables::Row& row)
    {
        std::vector<Pointer> pointers;
        if (rule == "rewards" || rule == "draws")
        {
            for (const std::string& reward : SplitAtAny(cell, "|&"))
                pointers.push_back(PointerOfReward(reward, rule == "draws" ? 4 : 3));
            return pointers;
        }
        const std::size_t space = rule.find(' ');
        const std::string word = space == std::string::npos ? "" : rule.substr(0, space);
        const std::string table = FillPath(rule.substr(space + 1), ids, row);
        const auto add = [&](const std::string& id)
        {
            if (id != "0" && !id.empty())
                pointers.push_back({table, id});
        };
        if (word == "table")
        {
            if (cell != "0" && !cell.empty())
                pointers.push_back({table, {}});
        }
        else if (word == "list")
            std::ranges::for_each(SplitAtAny(cell, "|,-&:"), add);
        else if (word == "first")
            add(cell.substr(0, cell.find('|')));
        else if (word == "pairs")
            for (const std::string& pair : SplitAtAny(cell, "|"))
                add(pair.substr(pair.find('-') + 1));
        else
            add(cell);
        return pointers;
    }

    /// Puts the ids of the row's own table and its other columns into a table's name.
    static std::string FillPath(std::string path, const std::vector<std::string>& ids, const Tables::Row& row)
    {
        for (std::size_t start; (start = path.find('{')) != std::string::npos;)
        {
            const std::size_t end = std::min(path.find('}', start), path.size() - 1);
            const std::string name = path.substr(start + 1, end - start - 1);
            std::string value = "*";
            if (const auto column = row.find(name); column != row.end())
                value = column->second;
            else if (std::isdigit(name[0]) && std::size_t(std::atoi(name.c_str())) < ids.size())
                value = ids[std::size_t(std::atoi(name.c_str()))];
            path.replace(start, end - start + 1, value);
        }
        return path;
    }

    bool Exists(const Pointer& pointer)
    {
        auto [known, isNew] = _ids.try_emplace(pointer.table);
        if (isNew)
            for (const auto& [name, rows] : _tables.All())
                if (Fits(name, pointer.table))
                {
                    known->second.emplace(); // the table itself
                    for (const Tables::Row& row : rows)
                        if (const auto id = row.find("id"); id != row.end())
                            known->second.insert(id->second);
                }
        return known->second.contains(pointer.id);
    }

    void ReportColumn(const std::string& name, const Tables::Row& row, const std::string& column,
                      const RecordType& type)
    {
        if (!_reported.insert(name + " " + column).second)
            return;
        std::vector<std::string> known;
        for (const RecordType::Field& field : type.fields)
            known.push_back(field.name);
        Report(name, &row, fmt::format("there is no column {}{}", column, Nearest(column, known)));
    }

    void Report(const std::string& table, const Tables::Row* row, std::string_view what)
    {
        _problems.push_back(fmt::format("{}: {}", _tables.Place(table, row), what));
    }

    const Tables& _tables;
    std::vector<std::string>& _problems;
    std::map<std::string, std::set<std::string>> _ids; // by table
    std::set<std::string> _reported;                   // columns, once a table
};

} // namespace

void CheckTables(const Tables& tables, std::vector<std::string>& problems)
{
    Checker checker(tables, problems);
    for (const auto& [name, rows] : tables.All())
        checker.Check(name, rows);
}

} // namespace pack
