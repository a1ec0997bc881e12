/*
 * Checks the reading of loose text: mail addresses, numbers, lists, remaining times and whole
 * tables. The tests are lists of inputs with their expected results, and bad input is part of
 * them, since some helpers answer it with zero or no value and others throw. Tables are parsed
 * into Line records, which Shown turns into one short string for comparison.
 */
#include "core/util/StringUtil.h"

#include "core/util/CSVParser.h"
#include "core/util/ParseFailedException.h"

#include <doctest/doctest.h>

namespace
{
struct Line : Record
{
    // A 7 in a result means that the table had no such column; text that is no number gives 0
    // instead.
    int number = 7;
    std::string text;
    FIELDS(Record, number, text)
};

std::string Shown(const std::vector<Line>& lines)
{
    std::string shown;
    for (const Line& line : lines)
        shown += fmt::format("{}:{};", line.number, line.text);
    return shown;
}
} // namespace

TEST_CASE("mail addresses")
{
    for (const char* good : {"a@b.jp", "haru.kun+game@mail.example.com", "\"odd name\"@example.com", "a@[127.0.0.1]",
                             "h_1@日本語.jp", "hér0@example.com"})
    {
        CAPTURE(good);
        CHECK(StringUtil::IsValidEmail(good));
    }
    for (const char* bad : {"", " ", "a", "@b.jp", "a@b", "a..b@c.jp", ".a@b.jp", "a.@b.jp", "a b@c.jp", "a@-b.jp",
                            "a@b.c", "a@b..jp", "a@b.jp ", "a@[1.2.3]", "a@[1.2.3.4000]", "a@b@c.jp"})
    {
        CAPTURE(bad);
        CHECK_FALSE(StringUtil::IsValidEmail(bad));
    }
}

TEST_CASE("numbers and lists in texts")
{
    CHECK(StringUtil::StringToInt(" -12 ") == -12);
    // The whole text has to be a number in range. Otherwise the result is 0, which a caller cannot
    // tell from a real zero.
    CHECK(StringUtil::StringToInt("12a") == 0);
    CHECK(StringUtil::StringToInt("99999999999") == 0);
    CHECK(StringUtil::StringToUInt("-1") == 0);
    CHECK(StringUtil::StringToFloat("0.5") == 0.5f);

    using Texts = std::vector<std::string>;
    // Empty entries are dropped, but a list without entries gives no value, and so does one with a
    // single bad number.
    CHECK(StringUtil::StringToStringArray("[a,,b]") == Texts{"a", "b"});
    CHECK(StringUtil::StringToStringArray("[]") == std::nullopt);
    CHECK(StringUtil::StringToIntArray("[1,2]") == std::vector{1, 2});
    CHECK(StringUtil::StringToIntArray("[1,x]") == std::nullopt);
    CHECK(StringUtil::SplitTextNewLine("a\r\n\r\nb\nc") == Texts{"a", "b", "c"});
    // Counts characters, not bytes: the three in the first part take nine bytes in UTF-8.
    CHECK(StringUtil::SplitCount("はるかな", 3) == Texts{"はるか", "な"});
    CHECK(StringUtil::SnakeToUpperCamel("event_krs_top") == "EventKrsTop");
    CHECK(StringUtil::ReplaceStrInTargetRange("a<a a>a<a>", "<", ">", "a", "bb") == "a<bb bb>a<bb>");
    // The range is never closed, so there is no result at all, not even the unchanged text.
    CHECK(StringUtil::ReplaceStrInTargetRange("a<a", "<", ">", "a", "b") == std::nullopt);
}

TEST_CASE("how long something still lasts")
{
    const DateTime now(2024, 3, 1);
    // Only the largest unit is shown and the rest is cut off: 45 days are one month, 90 seconds
    // one minute.
    CHECK(StringUtil::GetRemainTimeStr(now, now.AddDays(45)) == "残り 1ヶ月");
    CHECK(StringUtil::GetRemainTimeStr(now, now.AddDays(30).AddHours(5)) == "残り 30日");
    CHECK(StringUtil::GetRemainTimeStr(now, now.AddSeconds(90)) == "残り 1分");
    CHECK(StringUtil::GetRemainTimeStr(now, now.AddSeconds(-10)) == "残り -10秒");
}

TEST_CASE("text tables")
{
    struct Case
    {
        const char* table;
        const char* expected;
    };
    // A lone carriage return also ends a line, and unknown columns are skipped. Quotes protect
    // commas and line breaks but are not kept: all four in the fourth table vanish.
    const Case cases[] = {
        {"number,text\n1,a\n2,b", "1:a;2:b;"},
        {"number,text\r\n1,a\r\n2,b\r\n", "1:a;2:b;"},
        {"text,other\r\"a,b\nc\",1", "7:a,b\nc;"},
        {"number,text\nx,y\"z\"\"\"z", "0:yzz;"},
        {"number,text", ""},
    };
    for (const Case& one : cases)
    {
        CAPTURE(one.table);
        CHECK(Shown(CSVParser<Line>::Parse(one.table)) == one.expected);
    }
    // The 2 skips the title and the empty line, so the third line is the header.
    CHECK(Shown(TSVParser<Line>::Parse("about\n\nnumber\ttext\n3\tc", 2)) == "3:c;");
    CHECK_THROWS_AS(CSVParser<Line>::Parse(""), ParseFailedException);
    // One line end after the last row is fine, but a further empty line counts as a broken row.
    CHECK_THROWS_AS(CSVParser<Line>::Parse("number,text\n1,a\n\n"), ParseFailedException);
    CHECK_FALSE(CSVParser<Line>::TryParse("number,text\n1").has_value());
    // Columns are written in the order of FIELDS, whatever order the table had, and without a
    // final line end.
    CHECK(CSVParser<Line>::Reverse(CSVParser<Line>::Parse("text,number\na,1")) == "number,text\n1,a");
}
