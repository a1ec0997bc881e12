/*
 * Decodes and encodes UTF-8 one character at a time. Next does the decoding for everything else:
 * Count and First step through a text with it, and Valid reads through Characters, which calls it
 * too, and writes each result back with Append. So they agree that a malformed piece counts as one
 * replacement character.
 */
#include "engine/base/Utf8.h"

namespace engine
{

char32_t Utf8::Next(std::string_view text, std::size_t& at)
{
    const auto lead = static_cast<std::uint8_t>(text[at++]);
    if (lead < 0x80)
        return lead;
    if (lead < 0xC2 || lead > 0xF4)
        return Replacement;
    const int following = lead >= 0xF0 ? 3 : lead >= 0xE0 ? 2 : 1;
    // The second byte also tells overlong forms, halves of surrogate pairs and values past the last character.
    std::uint8_t least = lead == 0xE0 ? 0xA0 : lead == 0xF0 ? 0x90 : 0x80;
    std::uint8_t most = lead == 0xED ? 0x9F : lead == 0xF4 ? 0x8F : 0xBF;
    // Keeps the payload bits of the lead: five, four or three for one, two or three following
    // bytes. E2 82 AC gives 0x2, then 0x82, then 0x20AC.
    char32_t character = lead & (0x3F >> following);
    for (int i = 0; i < following; ++i)
    {
        const auto byte = at < text.size() ? static_cast<std::uint8_t>(text[at]) : 0;
        // A byte that does not fit is not consumed, so the next call begins with it: E2 41 gives
        // the replacement, then 'A'. At the end of the text the 0 from above fails here too.
        if (byte < least || byte > most)
            return Replacement;
        ++at;
        character = character << 6 | (byte & 0x3F);
        least = 0x80;
        most = 0xBF;
    }
    return character;
}

int Utf8::Count(std::string_view text)
{
    int count = 0;
    for (std::size_t at = 0; at < text.size(); ++count)
        Next(text, at);
    return count;
}

std::string_view Utf8::First(std::string_view text, int count)
{
    std::size_t at = 0;
    for (; count > 0 && at < text.size(); --count)
        Next(text, at);
    return text.substr(0, at);
}

void Utf8::Append(std::string& text, char32_t character)
{
    const auto add = [&text](char32_t byte) { text += static_cast<char>(byte); };
    if (character < 0x80)
        return add(character);
    if (character < 0x800)
        add(0xC0 | character >> 6);
    else
    {
        if (character < 0x10000)
            add(0xE0 | character >> 12);
        else
        {
            add(0xF0 | character >> 18);
            add(0x80 | (character >> 12 & 0x3F));
        }
        add(0x80 | (character >> 6 & 0x3F));
    }
    add(0x80 | (character & 0x3F));
}

std::string Utf8::Valid(std::string_view bytes)
{
    std::string text;
    text.reserve(bytes.size());
    for (char32_t character : Characters(bytes))
        Append(text, character);
    return text;
}

} // namespace engine
