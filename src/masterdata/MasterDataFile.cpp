#include "masterdata/MasterDataFile.h"

namespace
{
// A block is its length in 8 bytes, of which the first four count (signed, lowest byte first), and then the bytes.
std::optional<std::string_view> TakeBlock(std::string_view& content)
{
    constexpr std::size_t lengthSize = 8;
    if (content.size() < lengthSize)
        return std::nullopt;
    std::uint32_t length = 0;
    for (std::size_t i = 0; i < 4; i++)
        length |= static_cast<std::uint32_t>(static_cast<std::uint8_t>(content[i])) << (8 * i);
    content.remove_prefix(lengthSize);
    if (length > INT32_MAX || length > content.size())
        return std::nullopt;
    const std::string_view block = content.substr(0, length);
    content.remove_prefix(length);
    return block;
}
} // namespace

bool MasterDataFile::Split(std::string_view content, Tables& tables)
{
    while (!content.empty())
    {
        const auto name = TakeBlock(content);
        const auto text = name ? TakeBlock(content) : std::nullopt;
        if (!text)
            return false;
        tables[*name] = *text;
    }
    return true;
}
