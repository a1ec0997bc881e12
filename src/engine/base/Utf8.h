#pragma once

#include <iterator>
#include <string>
#include <string_view>

namespace engine
{

/// Texts are UTF-8, but players count characters. An emoji is one character here.
struct Utf8
{
    /// What stands in for bytes that are no character.
    static constexpr char32_t Replacement = 0xFFFD;

    /// Reads the character that begins at `at` and moves `at` behind it. `at` must be inside the text.
    static char32_t Next(std::string_view text, std::size_t& at);

    static int Count(std::string_view text);

    /// The first so many characters, or all if there are fewer.
    static std::string_view First(std::string_view text, int count);

    static void Append(std::string& text, char32_t character);

    /// Every byte sequence that is no character becomes the replacement character.
    static std::string Valid(std::string_view bytes);

    /// Emoji and rare characters, which two-byte texts write as a pair of surrogates.
    static constexpr bool IsBeyondTwoBytes(char32_t character) { return character > 0xFFFF; }

    /// for (char32_t character : Utf8::Characters(text))
    class Characters;
};

class Utf8::Characters
{
public:
    explicit Characters(std::string_view text) : _text(text) {}

    struct Iterator
    {
        std::string_view text;
        std::size_t next;
        char32_t character;

        char32_t operator*() const { return character; }
        Iterator& operator++()
        {
            if (next < text.size())
                character = Next(text, next);
            else
                text = {};
            return *this;
        }
        bool operator==(std::default_sentinel_t) const { return text.empty(); }
    };
    Iterator begin() const
    {
        Iterator first{_text, 0, 0};
        return ++first;
    }
    std::default_sentinel_t end() const { return {}; }

private:
    std::string_view _text;
};

} // namespace engine
