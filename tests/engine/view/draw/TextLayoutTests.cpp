/*
 * Checks how marked text becomes plain text with spans, and how that text is then broken into
 * lines, measured, shrunk, cut and aligned. Positions are relative to the upper left corner of the
 * text, with y falling below zero further down. Expected numbers rest on full-width characters
 * being as wide as the font size, and on line heights of 36, 28, 22 and 72 for sizes 24, 20, 16
 * and 60.
 */
#include "engine/base/Log.h"
#include "engine/view/draw/TextLayout.h"
#include "engine/view/draw/TextMarkup.h"

#include <doctest/doctest.h>

TEST_CASE("Tags are read, whatever else looks like one is text")
{
    struct Case
    {
        const char* marked;
        const char* shown;
        int spans;
    };
    for (const Case& the : {
             // Tags may overlap, and one left open still gives a span, while an end without a
             // start or a bad value stays as text. The literals with a broken byte are split
             // because b is a hex digit and would be read as part of the escape.
             Case{"plain", "plain", 0},
             {"<b>a</b>b", "ab", 1},
             {"<color=#FF0000>a<size=30>b</color>c</size>", "abc", 2},
             {"<color=#FF000080>a</color>", "a", 1},
             {"<link=\"x<\">a</link>", "<link=\"x<\">a</link>", 0},
             {"<b>no end", "no end", 1},
             {"no start</b>", "no start</b>", 0},
             {"<color=#12>a", "<color=#12>a", 0},
             {"<size=big>a", "<size=big>a", 0},
             {"<size=99999>a", "<size=99999>a", 0},
             {"<size>a", "<size>a", 0},
             {"<b=1>a", "<b=1>a", 0},
             {"a < b > c <", "a < b > c <", 0},
             {"<<b>a</b>>", "<a>", 1},
             {"<", "<", 0},
             {"<>", "<>", 0},
             {"</", "</", 0},
             {"a\xff"
              "b",
              "a\xef\xbf\xbd"
              "b",
              0},
         })
    {
        CAPTURE(the.marked);
        const MarkedText text = ReadMarkup(the.marked);
        CHECK(text.text == the.shown);
        CHECK(int(text.spans.size()) == the.spans);
        // Spans count in the shown text, without its tags, and may be empty.
        for (const TextSpan& span : text.spans)
            CHECK((span.from >= 0 && span.from <= span.to && span.to <= int(text.text.size())));
    }
}

TEST_CASE("Text is measured in characters and by the type table")
{
    const TextLayout layout("恋<b>文</b>\nab", {.size = 24});
    // The line break counts as a character but the tags do not: 恋, 文, the break, a and b make 5,
    // so the second line starts at 3.
    CHECK(layout.Length() == 5);
    CHECK(layout.Size() == Vec2{48, 72});
    REQUIRE(layout.Lines().size() == 2);
    CHECK(layout.Lines()[1].first == 3);

    CHECK(layout.CaretAt(1).top == Vec2{24, 0});
    CHECK(layout.CaretAt(3).top == Vec2{0, -36});
    // A place beyond the end is taken as the end of the last line.
    CHECK(layout.CaretAt(99).top.x == doctest::Approx(layout.Lines()[1].area.max.x));
    // Length() itself is included, since the caret can also stand behind the last character.
    for (int character = 0; character <= layout.Length(); ++character)
    {
        const TextLayout::Caret caret = layout.CaretAt(character);
        CHECK(layout.CharacterAt(caret.top + Vec2{0, -caret.height / 2}) == character);
    }

    const TextLayout mixed("小<size=60>大</size>\n\n小", {.size = 16});
    // Each line is as high as its largest text, and the empty one takes the layout's own size.
    CHECK(mixed.Size().y == 72 + 22 + 22);

    const TextLayout nothing("", {.size = 20});
    CHECK(nothing.Length() == 0);
    CHECK(nothing.Size() == Vec2{0, 28});
    CHECK(nothing.CaretAt(0).height == 28);
    CHECK_FALSE(nothing.Draw(1).sprite);
}

TEST_CASE("Text keeps to its box")
{
    const std::string text = "ながい文章は箱の中でおりかえします。";
    TextStyle style{.size = 20, .width = 100, .height = 60};
    SUBCASE("wraps, and no line starts with a full stop")
    {
        const TextLayout layout(text, style);
        // Five characters of 20 fill a line, so 18 need four lines, although the box has room for
        // only two; without shrinking or dots the height does not limit them.
        CHECK(layout.Lines().size() == 4);
        CHECK(layout.Size().x <= 100);
        CHECK(layout.Lines().back().count > 1);
        CHECK(TextLayout::PreferredSize(text, style).x > 17 * 20);
        CHECK(TextLayout::PreferredSize(text, style).y == 28);
    }
    SUBCASE("shrinks to the largest size that fits")
    {
        style.smallestSize = 10;
        const TextLayout layout(text, style);
        CHECK(layout.Size().y <= 60);
        CHECK(layout.FontSize() < 20);
        // One size larger, with shrinking turned off by 0, has to overflow; otherwise the size
        // found was not the largest.
        style.size = layout.FontSize() + 1;
        style.smallestSize = 0;
        CHECK(TextLayout(text, style).Size().y > 60);
    }
    SUBCASE("is cut, ending in dots")
    {
        style.ellipsis = true;
        const TextLayout layout(text, style);
        // Two lines of 28 fit into 60 and a third would need 84, which leaves 2 * 5 characters.
        CHECK(layout.Lines().size() == 2);
        CHECK(layout.Length() == 10);
    }
    SUBCASE("is aligned in it")
    {
        style.across = AlignAcross::Right;
        style.down = AlignDown::Bottom;
        const TextLayout layout("右下", style);
        // The text is 40 by 28, so its left edge is at 100 - 40 and its top at -60 + 28.
        CHECK(layout.Lines()[0].area == Rect{{60, -60}, {100, -32}});
    }
}

TEST_CASE("A link is found under a point on each line that it covers")
{
    const TextLayout layout("ああ<link=\"skill/7\">いいいい</link>うう", {.size = 20, .width = 80});
    struct Case
    {
        Vec2 point;
        const char* link;
    };
    // Four characters fit on a line, so the link covers the right half of the first line and the
    // left half of the second. The last point lies below both, which end at -56.
    for (const Case& the : {Case{{10, -10}, nullptr}, Case{{50, -10}, "skill/7"}, Case{{10, -40}, "skill/7"},
                            Case{{50, -40}, nullptr}, Case{{10, -70}, nullptr}})
    {
        CAPTURE(the.point.x);
        CAPTURE(the.point.y);
        const std::string* link = layout.LinkAt(the.point);
        REQUIRE((link != nullptr) == (the.link != nullptr));
        if (link)
            CHECK(*link == the.link);
    }
}

TEST_CASE("A missing font is replaced, with one line in the log")
{
    int lines = 0;
    SetLogReceiver([&](LogLevel, std::string_view) { ++lines; });
    for (int i = 0; i < 3; ++i)
        CHECK(TextLayout("あ", {.family = "No Such Family"}).Size().x > 0);
    // The receiver refers to a local variable and must be gone before the test returns.
    SetLogReceiver({});
    CHECK(lines == 1);
}

TEST_CASE("Speech is wrapped between its phrases, as long as that fits")
{
    const struct
    {
        const char* name;
        const char* text;
        int firstLine; // characters
    } cases[] = {
        {"after a clause", "おかえり。今日の空がきれい。", 5},
        {"not after the dots that open one", "……今日も、会えたんだね。", 6},
        {"between words when a clause is too long", "きみに書きたい手紙がふえたよ", 7},
        {"not after a polite prefix", "朝に海で飲むお茶碗蒸しだよ", 4},
        {"not between a quote and its particle", "「五通目」の期間に開放されます", 9},
        {"anywhere rather than in a third line", "はい、きみにかきたいことがまたふえた", 10},
        {"where its writer has broken it", "はい\nそう、きみにかくよ", 2},
    };
    for (const auto& one : cases)
    {
        CAPTURE(one.name);
        // Ten characters fit on a line and two lines in the box. Breaking the sixth text after its
        // clause of 3 would leave 15 for the second line, so it is filled up to 10 instead.
        const TextLayout layout(one.text, {.size = 20, .width = 205, .height = 60, .keepsPhrases = true});
        REQUIRE(layout.Lines().size() == 2);
        CHECK(layout.Lines()[0].count == one.firstLine);
    }
}
