#include "masterdata/TableList.h"
#include "engine/base/Json.h"
#include "tests/support/SourcePath.h"

#include <doctest/doctest.h>
#include <simdjson.h>

namespace
{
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
} // namespace

TEST_CASE("a table's row type is found by the table's name")
{
    CHECK(TableList::Find("/card")->path == "/card");
    CHECK(TableList::Find("/event/krs/5/reward/emotion/2/1023")->path == "/event/krs/{0}/reward/emotion/{1}/{2}");
    CHECK(TableList::Find("/card/activeskill")->row->Find("skillEffectSubSize3"));
    CHECK(TableList::Find("/cards") == nullptr);
    CHECK(TableList::Find("/event/item") == nullptr);
}

TEST_CASE("every table of the local game has only columns that the game reads, each of the right type")
{
    const std::filesystem::path folder = SourcePath("world/tables");
    simdjson::dom::parser parser;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
    {
        const std::string name =
            "/" + std::filesystem::relative(entry.path(), folder).replace_extension().generic_string();
        if (entry.path().extension() != ".json" || name == "/references")
            continue;
        CAPTURE(name);
        const TableList::Table* table = TableList::Find(name);
        CHECK(table);
        simdjson::dom::element content;
        REQUIRE(parser.load(entry.path().string()).get(content) == simdjson::SUCCESS);
        for (const simdjson::dom::object row : content["data"])
        {
            for (const auto& [column, value] : row)
            {
                const RecordType::Field* field = table ? table->row->Find(column) : nullptr;
                if (!field || !Fits(*field->type, value))
                    FAIL_CHECK(column);
            }
        }
    }
}
