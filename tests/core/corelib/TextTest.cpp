/*
 * Compares text helpers with fixed expectations: Base64 in both directions, the shape of GUIDs,
 * the repair of broken UTF-8 and the formatting of numbers. The tests share no state and can run
 * in any order. Base64 gets the closest look, with a long text that is changed at chosen places
 * and must then either decode to the same bytes or throw.
 */
#include "core/corelib/Base64.h"
#include "core/corelib/Guid.h"
#include "core/corelib/StringUtil.h"

#include <doctest/doctest.h>

TEST_CASE("Base64 gives back what went in and refuses everything else")
{
    using namespace std::string_literals;
    // The s suffix keeps the length, so a zero byte counts as content and does not end the string.
    for (const std::string& bytes : {""s, "\0"s, "\xff\xfe"s, "abc"s, "\0\xfb\xff-"s})
        CHECK(Base64::Decode(Base64::Encode(bytes)) == bytes);
    CHECK(Base64::Decode(" QU\r\nI= ") == "AB");

    // Long texts are decoded in blocks; whatever interrupts them must not count.
    std::string bytes;
    // 7 is odd, so the first 256 products modulo 256 take every byte value once. 300 bytes give
    // exactly 400 characters without padding, which makes 400 the position after the last one.
    for (int i = 0; i < 300; i++)
        bytes += static_cast<char>(i * 7);
    const std::string text = Base64::Encode(bytes);
    for (const std::size_t at : {0, 15, 16, 17, 76, 400})
    {
        std::string broken = text;
        CHECK(Base64::Decode(broken.insert(at, "\r\n")) == bytes);
        // insert changes the string in place, so the next try needs a new copy.
        broken = text;
        CHECK_THROWS_AS(Base64::Decode(broken.insert(at, "\x80")), std::runtime_error);
    }
    for (int c = 0; c < 256; c++)
    {
        // Whitespace is refused here too: it is skipped, which leaves 399 characters, not a
        // multiple of four.
        std::string changed = text;
        changed[5] = static_cast<char>(c);
        CAPTURE(c);
        if (c == '+' || c == '/' || (c < 0x80 && std::isalnum(c)))
            CHECK(Base64::Encode(Base64::Decode(changed)) == changed);
        else
            CHECK_THROWS_AS(Base64::Decode(changed), std::runtime_error);
    }
    // Padding may stand only at the end, so two valid texts in a row are refused as well.
    for (const char* text : {"QUI", "QUI-", "Q===", "QU=I", "====", "QUJD=", "QUI=QUI="})
        CHECK_THROWS_AS(Base64::Decode(text), std::runtime_error);
}

TEST_CASE("A GUID is new each time and hyphenated on request")
{
    const std::string guid = Guid::Create();
    CHECK(guid.size() == 36);
    for (const std::size_t position : {8, 13, 18, 23})
        CHECK(guid[position] == '-');
    CHECK(Guid::CreateWithoutHyphens().size() == 32);
    CHECK(guid != Guid::Create());
}

TEST_CASE("Bytes that are no text become replacement characters")
{
    // Some literals are split because a hex escape would take a following a or b as another digit.
    // A sequence that began well and was cut off gives one replacement; bytes that cannot belong
    // together give one each.
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"こんにちは", "こんにちは"},
        {"a\xff"
         "b",
         "a\uFFFDb"},
        {"\xe3\x81", "\uFFFD"}, // cut off
        {"\xe3\x81"
         "a\x80",
         "\uFFFD"
         "a\uFFFD"},                            // cut off by the next character
        {"\xc0\xaf", "\uFFFD\uFFFD"},           // overlong
        {"\xed\xa0\x80", "\uFFFD\uFFFD\uFFFD"}, // half of a surrogate pair
        {"\xf0\x9f\x98\x80\xf5", "\U0001F600\uFFFD"},
    };
    for (const auto& [bytes, text] : cases)
        CHECK(StringUtil::BytesToString(bytes) == text);
}

TEST_CASE("Sizes and amounts read the same on every device")
{
    // The unit is chosen before rounding: one byte less than a megabyte stays in KB and reads
    // 1024.00.
    const std::pair<std::int64_t, std::string_view> sizes[] = {
        {0, "0 B"},
        {1023, "1023 B"},
        {1024, "1.00KB"},
        {1024 * 1024 - 1, "1024.00KB"},
        {1024 * 1024 + 128 * 1024, "1.13MB"}, // 1.125: halves go up
        {1'572'864, "1.50MB"},
        {std::int64_t{3} << 30, "3.00GB"},
        {std::int64_t{1} << 60, "1.00EB"},
    };
    for (const auto& [size, text] : sizes)
        CHECK(StringUtil::GetBytesReadable(size, "F2") == text);

    const std::pair<std::int64_t, std::string_view> amounts[] = {
        {0, "0"}, {999, "999"}, {1200, "1,200"}, {-999, "-999"}, {-1'234'567, "-1,234,567"}};
    for (const auto& [amount, text] : amounts)
        CHECK(StringUtil::IntToAmountString(amount) == text);
}
