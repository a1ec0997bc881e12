/*
 * Checks how rows are looked up in master data tables, with and without keys in the path, and how
 * a downloaded file replaces them. The lookup cases hand JSON to MasterTables and then ask the
 * accessor that Master returns. The file cases go the long way: Append builds records, Zip packs
 * them, the result is written to the local file, and Load runs the cache's coroutine and hands
 * back its error text. Splitting the unpacked content into records is also tried alone, on
 * handmade bytes.
 */
#include "core/corelib/FileUtil.h"
#include "core/corelib/VyxFilePath.h"
#include "engine/base/Worker.h"
#include "masterdata/BaseMasterDataAccessor.h"
#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/Master.h"
#include "tests/MasterTables.h"
#include "tests/TemporaryFolder.h"

#include <doctest/doctest.h>
#include <libdeflate.h>

namespace
{
struct Fruit : BaseDto
{
    std::string name;
    FIELDS(BaseDto, name)
};
class FruitAccessor : public BaseMasterDataAccessor<Fruit, "/fruit">
{
};
class BasketAccessor : public KeyedMasterDataAccessor<Fruit, "/basket/{0}/of/{1}">
{
};

// Id 7 stands here twice under different names, so a test can tell which row wins and at which
// place it is listed.
constexpr const char* twoFruits =
    R"([{"id": 7, "name": "apple"}, {"id": 3, "name": "pear"}, {"id": 7, "name": "fig"}])";

std::string Names(const std::vector<Fruit>& fruits)
{
    std::string names;
    for (const Fruit& fruit : fruits)
        names += fruit.name + " ";
    return names;
}

std::string Zip(std::string_view content)
{
    libdeflate_compressor* compressor = libdeflate_alloc_compressor(6);
    // The bound is the worst case for this input, so the compressor cannot run out of room; the
    // resize below then cuts the buffer to the bytes really written.
    std::string result(libdeflate_gzip_compress_bound(compressor, content.size()), '\0');
    result.resize(libdeflate_gzip_compress(compressor, content.data(), content.size(), result.data(), result.size()));
    libdeflate_free_compressor(compressor);
    return result;
}

/// What goes wrong when the downloaded file is loaded; empty when nothing does.
std::string Load()
{
    std::string error;
    // The coroutine writes through a pointer to the caller's local string, so it has to be over
    // before Load returns. Only a std::runtime_error becomes text here.
    const auto load = [](std::string* error) -> Task<>
    {
        try
        {
            co_await MasterDataCache::LoadMasterData();
        }
        catch (const std::runtime_error& failure)
        {
            *error = failure.what();
        }
    };
    load(&error).Forget();
    FinishWorkers();
    return error;
}
} // namespace

TEST_CASE("a table of its own lists its rows and finds the last one of an id")
{
    const MasterTables tables({{"/fruit", twoFruits}});
    auto& fruits = Master<FruitAccessor>();
    CHECK(fruits.IsExists());
    CHECK(Names(fruits.All()) == "apple pear fig ");
    CHECK(fruits.Find(7)->name == "fig");
    CHECK(fruits.Find(3)->name == "pear");
    CHECK(fruits.Find(4) == nullptr);
    CHECK_FALSE(fruits.IsExistsId(8));
    CHECK_THROWS_WITH(fruits.Require(8), "master data /fruit has no row 8");
}

TEST_CASE("a keyed table is found by its keys and has the last row of an id in the place of the first")
{
    const MasterTables tables({{"/basket/5/of/1023", twoFruits}});
    auto& baskets = Master<BasketAccessor>();
    CHECK(baskets.IsExists(5, 1023));
    // Keys fill the path in order: swapped, they name /basket/1023/of/5, which was not given.
    CHECK_FALSE(baskets.IsExists(1023, 5));
    // Unlike the table without keys, which lists all three rows, this one merges by id: fig takes
    // apple's place at the front and pear stays second.
    CHECK(Names(baskets.All(5, 1023)) == "fig pear ");
    CHECK(baskets.Find(5, 1023, 3)->name == "pear");
    CHECK(baskets.Find(5, 1023).Find(4) == nullptr);
    CHECK_FALSE(baskets.IsExistsId(5, 1023, 4));
    // With the id among the arguments a missing row throws, while Find on the table itself, as
    // above, gives null.
    CHECK_THROWS_WITH(baskets.Find(5, 1023, 4), "master data /basket/5/of/1023 has no row 4");
}

TEST_CASE("a table that is missing or damaged")
{
    const MasterTables tables({{"/fruit", R"([{"id": "seven"}])"}});
    auto& fruits = Master<FruitAccessor>();
    CHECK_THROWS(fruits.All());
    CHECK_THROWS(fruits.Find(1));

    auto& baskets = Master<BasketAccessor>();
    CHECK_THROWS_WITH(baskets.All(1, 2), "master data has no table /basket/1/of/2");
    // Only the first request for a missing table throws; asked again, it counts as empty. The
    // damaged table above throws both times.
    CHECK(baskets.All(1, 2).empty());
    CHECK_FALSE(baskets.IsExistsId(1, 2, 3));
}

TEST_CASE("a new file replaces every row, and a damaged one none")
{
    const TemporaryFolder folder;
    VyxFilePath::persistentDataPath = folder.path;
    VyxFilePath::Init(true);
    const auto save = [](std::string_view content)
    { REQUIRE(FileUtil::WriteSafely(VyxFilePath::GetLocalMasterDataFilePath(), content)); };

    std::string content;
    MasterDataFile::Append(content, "/fruit", R"({"data": [{"id": 1, "name": "apple"}]})");
    save(Zip(content));
    CHECK(Load() == "");
    const Fruit* apple = Master<FruitAccessor>().Find(1);

    std::string next;
    MasterDataFile::Append(next, "/other", "");
    MasterDataFile::Append(next, "/fruit", R"({"data": [{"id": 1, "name": "plum"}]})");
    // Without its last byte the second record is incomplete, while the first, which has no
    // content, is still whole. The message counts records from 1.
    save(Zip(std::string_view(next).substr(0, next.size() - 1)));
    CHECK(Load() == fmt::format("master data breaks off in record 2 (at byte 22 of {})", next.size() - 1));
    CHECK(Master<FruitAccessor>().Find(1)->name == "apple");

    save("no gzip");
    CHECK(Load() != "");
    CHECK(MasterDataCache::IsReady());
    CHECK(Master<FruitAccessor>().Find(1)->name == "apple");

    save(Zip(next));
    CHECK(Load() == "");
    CHECK(Master<FruitAccessor>().Find(1)->name == "plum");
    CHECK(apple->name == "apple"); // whoever was showing it can go on
}

TEST_CASE("a record may not reach beyond the content, whatever length it claims")
{
    const auto split = [](std::string content)
    {
        MasterDataFile::Tables tables;
        MasterDataFile::Split(content, tables);
        return tables.size();
    };
    using namespace std::string_literals;
    CHECK(split("") == 0);
    // The suffix s keeps the zero bytes: as a plain literal the text would end at its first \0 and
    // only one of these 17 bytes would arrive.
    CHECK(split("\1\0\0\0\xff\xff\xff\xffx\0\0\0\0\0\0\0\0"s) == 1);
    CHECK_THROWS(split("\2\0\0\0\0\0\0\0x"s));
    CHECK_THROWS(split("\xff\xff\xff\xff\0\0\0\0x"s));
    // The name is complete here, but the two bytes after it are too few for what has to follow.
    CHECK_THROWS(split("\1\0\0\0\0\0\0\0x\0\0"s));
}
