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
    bytes.reserve(text.size() / 4 * 3);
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
