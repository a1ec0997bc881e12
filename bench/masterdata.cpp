// Loads a master-data file with a table of 100,000 rows and reads the table, beside the libraries that do the heavy
// part of it.

#include "bench/Measure.h"
#include "core/corelib/FileUtil.h"
#include "masterdata/MasterDataCache.h"
#include "masterdata/MasterDataFile.h"
#include "masterdata/tables/Item.h"
#include "tests/TemporaryFolder.h"

#include <libdeflate.h>
#include <simdjson.h>

namespace
{
// Measures the two halves of getting at master data, each beside a bare library doing the same
// heavy work. A made-up JSON table is packed with gzip and written to a temporary file, which
// LoadAll reads while libdeflate alone inflates the same bytes from memory. Then the table is read
// into rows while simdjson alone walks through its columns. The second comparison needs the first,
// since it finds its table in the cache that LoadAll filled.
std::string ItemTable(int rows)
{
    std::string text = R"({"data":[)";
    // The remainders vary the values from row to row: row 1000 gets the name's number 23, rarity
    // 2, attribute 6, effect 1200 and sell 0.
    for (int id = 1; id <= rows; id++)
        text += fmt::format(
            R"({}{{"id":{},"type":"CardLevelUp","name":"ノート{}","rarity":{},"attribute":{},"effect":{},"memberId":0,)"
            R"("itemEffect":"カードの経験値が増える","sell":{},"upperLimit":9999,"showInItemList":1,"priceFormat":0}})",
            id == 1 ? "" : ",", id, id % 977, id % 3 + 1, id % 7, id % 13 * 100, id % 50);
    return text + "]}";
}

std::string Zip(std::string_view content)
{
    libdeflate_compressor* compressor = libdeflate_alloc_compressor(6);
    // The bound is the most that gzip can need for this input, so the compression cannot run out
    // of room; the string is then cut to the bytes written.
    std::string result(libdeflate_gzip_compress_bound(compressor, content.size()), '\0');
    result.resize(libdeflate_gzip_compress(compressor, content.data(), content.size(), result.data(), result.size()));
    libdeflate_free_compressor(compressor);
    return result;
}

/// Every column of every row, read by its name and forgotten.
std::size_t Walk(simdjson::ondemand::parser& parser, std::string_view text)
{
    // The sum gives every value read a use, so the compiler cannot drop the reading.
    std::int64_t sum = 0;
    // simdjson reads a little past the end of the text. The larger capacity promises that those
    // bytes exist, so the text must come with the cache's padding behind it.
    auto document = parser.iterate(text, text.size() + MasterDataCache::Padding);
    for (simdjson::ondemand::object row : document["data"])
    {
        const auto number = [&](std::string_view column) { sum += row[column].get_int64().value(); };
        const auto length = [&](std::string_view column) { sum += std::ssize(row[column].get_string().value()); };
        // In the order in which ItemTable writes them: the on-demand parser looks for a column
        // from where it stopped, and another order would make it go round the row again.
        number("id");
        length("type");
        length("name");
        number("rarity");
        number("attribute");
        number("effect");
        number("memberId");
        length("itemEffect");
        number("sell");
        number("upperLimit");
        number("showInItemList");
        number("priceFormat");
    }
    return static_cast<std::size_t>(sum);
}
} // namespace

int main()
{
    std::string content;
    MasterDataFile::Append(content, "/item", ItemTable(100000));
    const std::string zipped = Zip(content);
    const TemporaryFolder folder;
    const std::string path = folder.path + "/all.bytes";
    if (!FileUtil::WriteSafely(path, zipped))
        return 1;

    Compare(
        fmt::format("loading {} MB", content.size() / 1000000).c_str(), 21, 1.3,
        [&] { MasterDataCache::LoadAll(path); },
        [&]
        {
            libdeflate_decompressor* decompressor = libdeflate_alloc_decompressor();
            std::unique_ptr<char[]> inflated(new char[content.size()]);
            // With null for the actual size, libdeflate succeeds only if the output fills the
            // buffer exactly.
            if (libdeflate_gzip_decompress(decompressor, zipped.data(), zipped.size(), inflated.get(), content.size(),
                                           nullptr) != LIBDEFLATE_SUCCESS)
                std::abort();
            libdeflate_free_decompressor(decompressor);
            return inflated;
        });

    using Items = MasterDataTable<DTOItem>;
    // Kept across the rounds, so that its buffers are allocated once.
    simdjson::ondemand::parser parser;
    Compare(
        "reading 100,000 rows", 21, 2, [] { return Items("/item", Items::Repeated::KeepAll); },
        [&] { return Walk(parser, MasterDataCache::Find("/item")); });
}
