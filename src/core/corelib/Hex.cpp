/*
 * Writes bytes as hexadecimal text, the high four bits first.
 */
#include "core/corelib/Hex.h"

std::string Hex::Encode(std::string_view bytes)
{
    constexpr std::string_view digits = "0123456789abcdef";
    std::string text;
    text.reserve(bytes.size() * 2);
    for (const char c : bytes)
    {
        // Where char is signed, bytes from 0x80 up would otherwise give negative indexes.
        const auto byte = static_cast<std::uint8_t>(c);
        text += digits[byte >> 4];
        text += digits[byte & 15];
    }
    return text;
}
