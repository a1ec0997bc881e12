/*
 * Holds the tables of the local game against the row types that TableList knows. ForEachTable
 * parses each JSON file under world/tables and hands over its name and rows. One case checks that
 * every column exists in the row type and has a fitting value, another that everything a player
 * can own is given out somewhere. The lookup by table name is tested first, on its own.
 */
#include "masterdata/TableList.h"
#include "engine/base/Json.h"
#include "masterdata/Cells.h"
#include "tests/support/SourcePath.h"

#include <doctest/doctest.h>
#include <simdjson.h>

namespace
{
// A whole number is accepted for a float, since JSON may write 1 for 1.0. All remaining kinds need
// an integer, so 1.5, null and true do not fit.
bool Fits(const FieldType& type, const simdjson::dom::element& value)
{
    switch (type.kind)
    {
    case FieldKind::Text:
        return value.is_string();
    case FieldKind::Float:
        return value.is_number();
    default:
        return value.is_int64();
    }
}

/// Of the local game.
void ForEachTable(const std::function<void(const std::string& name, const simdjson::dom::array& rows)>& look)
{
    const std::filesystem::path folder = SourcePath("world/tables");
    // The one parser reuses its memory, so rows are valid only until the next file is loaded: the
    // callback must copy what it wants to keep.
    simdjson::dom::parser parser;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
    {
        const std::string name =
            "/" + std::filesystem::relative(entry.path(), folder).replace_extension().generic_string();
        if (entry.path().extension() != ".json" || name == "/references")
            continue;
        CAPTURE(name);
        simdjson::dom::element content;
        REQUIRE(parser.load(entry.path().string()).get(content) == simdjson::SUCCESS);
        look(name, content["data"]);
    }
}
} // namespace

TEST_CASE("a table's row type is found by the table's name")
{
    CHECK(TableList::Find("/card")->path == "/card");
    // The parts 5, 2 and 1023 fill the three placeholders; the rest has to match literally.
    CHECK(TableList::Find("/event/krs/5/reward/emotion/2/1023")->path == "/event/krs/{0}/reward/emotion/{1}/{2}");
    CHECK(TableList::Find("/card/activeskill")->row->Find("skillEffectSubSize3"));
    CHECK(TableList::Find("/cards") == nullptr);
    CHECK(TableList::Find("/event/item") == nullptr);
}

TEST_CASE("every table of the local game has only columns that the game reads, each of the right type")
{
    ForEachTable(
        [](const std::string& name, const simdjson::dom::array& rows)
        {
            const TableList::Table* table = TableList::Find(name);
            CHECK(table);
            for (const simdjson::dom::object row : rows)
                for (const auto& [column, value] : row)
                {
                    // An unknown table does not stop the run: each of its columns is then
                    // reported, along with the captured table name.
                    const RecordType::Field* field = table ? table->row->Find(column) : nullptr;
                    if (!field || !Fits(*field->type, value))
                        FAIL_CHECK(column);
                }
        });
}

TEST_CASE("a player of the local game can get every card, item, accessory, ticket and voice")
{
    const std::map<std::string, int> kinds = {
        {"/card", 2}, {"/item", 4}, {"/accessory", 6}, {"/ticket", 7}, {"/voice", 11}};
    std::set<std::string> known;
    std::set<std::string> given = {"4-408001"}; // for cards that others borrow
    ForEachTable(
        [&](const std::string& name, const simdjson::dom::array& rows)
        {
            for (const simdjson::dom::object row : rows)
            {
                // Something to own is noted as kind and id, so card 15 becomes 2-15.
                if (const auto kind = kinds.find(name); kind != kinds.end())
                    known.insert(fmt::format("{}-{}", kind->second, row["id"].get_int64().value()));
                for (const auto& [column, value] : row)
                {
                    // Goods in these two columns do not count as given.
                    if (!value.is_string() || column == "cost" || column == "consumeItem")
                        continue;
                    // A text such as 2-15-1&4-3-10|2-16-1 is split at both signs, and each good is
                    // cut before its second dash: 2-15, 4-3 and 2-16. Other texts land in the set
                    // too, whole if they have fewer than two dashes, and matter only if they read
                    // like a kind and an id.
                    for (const std::string_view lot : Cells::Split(value.get_string().value(), '|'))
                        for (const std::string_view good : Cells::Split(lot, '&'))
                            given.emplace(good.substr(0, good.find('-', good.find('-') + 1)));
                }
            }
        });
    // With nothing collected the loop below would pass without checking anything.
    REQUIRE(known.size() > 100);
    for (const std::string& good : known)
        CHECK_MESSAGE(given.contains(good), good);
}
