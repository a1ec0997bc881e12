#include "core/corelib/Base64.h"

#include <openssl/evp.h>
#include <stdexcept>

namespace
{
constexpr std::string_view digits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
constexpr std::uint8_t none = 0xff;

constexpr auto values = []
{
    std::array<std::uint8_t, 256> table;
    table.fill(none);
    for (std::size_t i = 0; i < digits.size(); i++)
        table[static_cast<std::uint8_t>(digits[i])] = static_cast<std::uint8_t>(i);
    return table;
}();

// Sixteen digits at a time, in the processor's vector units. Answers of the server hold megabytes of them.
constexpr std::size_t blockDigits = 16;
constexpr std::size_t blockBytes = 12;
using Block = std::uint8_t __attribute__((vector_size(blockDigits)));
using Pairs = std::uint16_t __attribute__((vector_size(blockDigits)));
using Quads = std::uint32_t __attribute__((vector_size(blockDigits)));

/// Writes sixteen bytes, of which the first twelve count. False when the block has something else than digits.
bool DecodeBlock(const char* text, char* bytes)
{
    Block c;
    std::memcpy(&c, text, sizeof c);
    const auto in = [&c](std::uint8_t first, std::uint8_t last)
    { return reinterpret_cast<Block>((c >= first) & (c <= last)); };
    const Block upper = in('A', 'Z');
    const Block lower = in('a', 'z');
    const Block number = in('0', '9');
    const Block plus = in('+', '+');
    const Block slash = in('/', '/');
    const Block known = upper | lower | number | plus | slash;
    std::uint64_t halves[2];
    std::memcpy(halves, &known, sizeof halves);
    if ((halves[0] & halves[1]) != ~std::uint64_t{0})
        return false;

    const Block value =
        (upper & (c - 'A')) | (lower & (c - 'a' + 26)) | (number & (c - '0' + 52)) | (plus & 62) | (slash & 63);
    const auto pairs = reinterpret_cast<Pairs>(value);
    const auto twelveBits = reinterpret_cast<Quads>(((pairs & 0xff) << 6) | (pairs >> 8));
    const auto threeBytes = reinterpret_cast<Block>(((twelveBits & 0xffff) << 12) | (twelveBits >> 16));
    const Block result =
        __builtin_shufflevector(threeBytes, threeBytes, 2, 1, 0, 6, 5, 4, 10, 9, 8, 14, 13, 12, 3, 3, 3, 3);
    std::memcpy(bytes, &result, sizeof result);
    return true;
}

bool IsSpace(char c)
{
    return c == ' ' || c == '\t' || c == '\r' || c == '\n';
}
} // namespace

std::string Base64::Encode(std::string_view bytes)
{
    std::string text;
    text.resize((bytes.size() + 2) / 3 * 4);
    EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), reinterpret_cast<const unsigned char*>(bytes.data()),
                    static_cast<int>(bytes.size()));
    return text;
}

// The library's own decoder leaves the padding in the result and takes "-" for an end, so it is not used here.
std::string Base64::Decode(std::string_view text)
{
    std::string bytes;
    bytes.resize_and_overwrite(text.size() / 4 * 3 + blockDigits,
                               [&text](char* out, std::size_t)
                               {
                                   std::size_t length = 0;
                                   while (text.size() >= blockDigits && DecodeBlock(text.data(), out + length))
                                   {
                                       text.remove_prefix(blockDigits);
                                       length += blockBytes;
                                   }
                                   return length;
                               });
    std::uint32_t bits = 0;
    std::size_t count = 0;
    std::size_t padding = 0;
    for (const char c : text)
    {
        if (IsSpace(c))
            continue;
        count++;
        if (c == '=')
        {
            padding++;
            continue;
        }
        const std::uint8_t value = values[static_cast<std::uint8_t>(c)];
        if (value == none || padding > 0)
            throw std::runtime_error("text is not Base64");
        bits = bits << 6 | value;
        if (count % 4 != 1)
            bytes += static_cast<char>(bits >> (6 - 2 * ((count - 1) % 4)));
    }
    if (count % 4 != 0 || padding > 2)
        throw std::runtime_error("text is not Base64");
    return bytes;
}
