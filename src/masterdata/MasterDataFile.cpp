/*
 * Cuts the inflated master data into tables and writes the same format. Split takes two blocks for
 * each record, name and text, and stores views, so the content must outlive the tables.
 */
#include "masterdata/MasterDataFile.h"

#include <stdexcept>

namespace
{
// A block is its length in 8 bytes, of which the first four count (signed, lowest byte first), and then the bytes.
constexpr std::size_t lengthSize = 8;

std::optional<std::string_view> TakeBlock(std::string_view& content)
{
    if (content.size() < lengthSize)
        return std::nullopt;
    // The cast to uint8_t keeps bytes from 0x80 up from being sign-extended. The bytes 05 01 00 00
    // give 5 + 256 = 261.
    std::uint32_t length = 0;
    for (std::size_t i = 0; i < 4; i++)
        length |= static_cast<std::uint32_t>(static_cast<std::uint8_t>(content[i])) << (8 * i);
    content.remove_prefix(lengthSize);
    // A length above INT32_MAX is a negative one in the signed format.
    if (length > INT32_MAX || length > content.size())
        return std::nullopt;
    const std::string_view block = content.substr(0, length);
    content.remove_prefix(length);
    return block;
}

void AppendBlock(std::string& content, std::string_view block)
{
    for (std::size_t i = 0; i < lengthSize; i++)
        content += static_cast<char>(i < 4 ? block.size() >> (8 * i) : 0);
    content += block;
}
} // namespace

void MasterDataFile::Split(std::string_view content, Tables& tables)
{
    const std::size_t size = content.size();
    for (int record = 1; !content.empty(); record++)
    {
        // Taken before the blocks are cut off, so that the error tells where the record begins.
        const std::size_t start = size - content.size();
        const auto name = TakeBlock(content);
        const auto text = name ? TakeBlock(content) : std::nullopt;
        if (!text)
            throw std::runtime_error(
                fmt::format("master data breaks off in record {} (at byte {} of {})", record, start, size));
        tables[*name] = *text;
    }
}

void MasterDataFile::Append(std::string& content, std::string_view name, std::string_view text)
{
    AppendBlock(content, name);
    AppendBlock(content, text);
}
