/*
 * Runs a table of format texts against one fixed argument list, then calls FormatText with loose
 * arguments for values that round, carry or have many digits. A placeholder that cannot be
 * resolved is expected to come back just as it was written.
 */
#include "engine/base/Format.h"

#include <doctest/doctest.h>

namespace
{
// Echoes the pattern it is handed, so {6:MM/dd HH:mm} shows that everything after the first colon
// arrives, the second colon included.
struct Day
{
    std::string Format(std::string_view pattern = "day") const { return "<" + std::string(pattern) + ">"; }
};
} // namespace

TEST_CASE("texts are filled by their placeholders")
{
    const Day day;
    // The texts refer to these by position, 0 to 9. An eleventh value would resolve {10}, which
    // the table expects to stay as text.
    const FormatArg args[] = {1234567, -5, 2.675, 0.1f, "愛", 0, day, true, -0.001, 1234.5};
    const std::pair<const char*, const char*> cases[] = {
        {"", ""},
        {"{0}/{1}", "1234567/-5"},
        {"{4}{4} {7}", "愛愛 True"},
        {"{{{1}}} }}{{", "{-5} }{"},
        {"[{1,4}] [{1,-4}] [{4,2}] [{0,2}]", "[  -5] [-5  ] [ 愛] [1234567]"},
        // numbers
        {"{1:D2} {5:D3} {0:D2}", "-05 000 1234567"},
        {"{2:F1} {2:F2} {2:F3} {3:F2} {1:F1} {2}", "2.7 2.68 2.675 0.10 -5.0 2.675"},
        {"{3} {8:F2} {9:F0}", "0.1 0.00 1235"},
        {"{0:n0} {0:N0} {9:N1} {5:n0}", "1,234,567 1,234,567 1,234.5 0"},
        {"{0:#,0} {5:#,0} {0:#,##0} {1:#,0}", "1,234,567 0 1,234,567 -5"},
        {"{5:00} {1:00} {2:0.0} {9:0.##} {9:#,0.00} {5:#} {3:#.0}", "00 -05 2.7 1234.5 1,234.50  .1"},
        {"{0:#,0 pt} {5:+0}", "1,234,567 pt +0"},
        // dates
        {"{6} {6:MM/dd HH:mm}", "<day> <MM/dd HH:mm>"},
        // formats that a table got wrong
        {"{10} {0:Q} {2:D2}", "{10} {0:Q} {2:D2}"},
        {"{} {a} {-1} {0,x} {0", "{} {a} {-1} {0,x} {0"},
        {"100} {x{5}", "100} {x0"},
        {"{0:D999999999}{0,999999999}", "{0:D999999999}{0,999999999}"},
    };
    for (const auto& [format, text] : cases)
        CHECK(FormatText(format, std::span(args)) == text);
    CHECK(FormatText("{0}/{1:D2} {2:#,0}", 3, std::int64_t(7), 12000u) == "3/07 12,000");
    CHECK(FormatText("{0:F3}%", 1e-7) == "0.000%");
    // Rounding 9999.96 carries into a fifth digit, which N0 must count when it places the
    // separator.
    CHECK(FormatText("{0:F1} {0:N0}", 9999.96) == "10000.0 10,000");
    CHECK(FormatText("{0:F0}", 1e21) == "1000000000000000000000");
}
