#include "core/corelib/Base64.h"

#include <openssl/evp.h>
#include <stdexcept>

#ifdef __ARM_NEON
#include <arm_neon.h>
#else
#include <tmmintrin.h>
#endif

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

/// For each place its byte in the table. Only the processors' own words for this look all up at once.
Block LookUp(Block table, Block places)
{
#ifdef __ARM_NEON
    return reinterpret_cast<Block>(
        vqtbl1q_u8(reinterpret_cast<uint8x16_t>(table), reinterpret_cast<uint8x16_t>(places)));
#else
    return reinterpret_cast<Block>(
        _mm_shuffle_epi8(reinterpret_cast<__m128i>(table), reinterpret_cast<__m128i>(places)));
#endif
}

/// Writes sixteen bytes, of which the first twelve count; they may lie over the text. False when the block has
/// something else than digits.
bool DecodeBlock(const char* text, char* bytes)
{
    // A character is none of the digits when the entries of its halves have a bit in common.
    constexpr Block byLowHalf{0x15, 0x11, 0x11, 0x11, 0x11, 0x11, 0x11, 0x11,
                              0x11, 0x11, 0x13, 0x1a, 0x1b, 0x1b, 0x1b, 0x1a};
    constexpr Block byHighHalf{0x10, 0x10, 0x01, 0x02, 0x04, 0x08, 0x04, 0x08,
                               0x10, 0x10, 0x10, 0x10, 0x10, 0x10, 0x10, 0x10};
    // From the characters to their values, by the high half; "/" has the place before that of "+".
    constexpr auto step = [](int from, int to) { return static_cast<std::uint8_t>(to - from); };
    constexpr Block steps{
        0, step('/', 63), step('+', 62), step('0', 52), step('A', 0), step('A', 0), step('a', 26), step('a', 26)};
    Block c;
    std::memcpy(&c, text, sizeof c);
    const Block high = c >> 4;
    const Block unknown = LookUp(byLowHalf, c & 0xf) & LookUp(byHighHalf, high);
    std::uint64_t halves[2];
    std::memcpy(halves, &unknown, sizeof halves);
    if ((halves[0] | halves[1]) != 0)
        return false;

    const Block value = c + LookUp(steps, high + reinterpret_cast<Block>(c == '/'));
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
std::string Base64::Decode(std::string text)
{
    std::size_t length = 0;
    std::string_view rest = text;
    while (rest.size() >= blockDigits && DecodeBlock(rest.data(), text.data() + length))
    {
        rest.remove_prefix(blockDigits);
        length += blockBytes;
    }
    std::uint32_t bits = 0;
    std::size_t count = 0;
    std::size_t padding = 0;
    for (const char c : rest)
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
            text[length++] = static_cast<char>(bits >> (6 - 2 * ((count - 1) % 4)));
    }
    if (count % 4 != 0 || padding > 2)
        throw std::runtime_error("text is not Base64");
    text.resize(length);
    return text;
}
