/*
 * Checks that UTF-8 text is counted, cut, walked through and repaired by characters, on a text
 * whose four characters take one, two, three and four bytes.
 */
#include "engine/base/Utf8.h"

#include <doctest/doctest.h>

TEST_CASE("texts are counted and cut by characters")
{
    const std::string text = "aé愛😀";
    CHECK(Utf8::Count(text) == 4);
    CHECK(Utf8::First(text, 3) == "aé愛");
    // Asking for more characters than there are gives the whole text.
    CHECK(Utf8::First(text, 9) == text);
    CHECK(Utf8::First(text, 0) == "");

    std::u32string characters;
    for (char32_t character : Utf8::Characters(text))
        characters += character;
    CHECK((characters == U"aé愛😀"));
    CHECK(Utf8::IsBeyondTwoBytes(U'😀'));
    CHECK(!Utf8::IsBeyondTwoBytes(U'愛'));
}

TEST_CASE("bytes that are no character are replaced, and nothing beside them is lost")
{
    // A character that begins well but is cut short becomes one replacement for its bytes
    // together. Bytes that cannot begin a valid one are replaced singly, so ED A0 80 gives three.
    const std::pair<std::string, const char*> cases[] = {
        {"aé愛😀", "aé愛😀"},
        {"a\x80z", "a\uFFFDz"},
        {"\xE6\x84", "\uFFFD"},                           // cut in the middle of a character
        {"\xE6\x84z", "\uFFFDz"},                         //
        {"\xC0\xAF", "\uFFFD\uFFFD"},                     // a longer form than needed
        {"\xED\xA0\x80", "\uFFFD\uFFFD\uFFFD"},           // half of a surrogate pair
        {"\xF4\x90\x80\x80", "\uFFFD\uFFFD\uFFFD\uFFFD"}, // past the last character
        {"", ""},
    };
    for (const auto& [bytes, text] : cases)
        CHECK(Utf8::Valid(bytes) == text);
}
