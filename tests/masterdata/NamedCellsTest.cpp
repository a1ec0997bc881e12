/*
 * Checks that a text can name a table cell, as in {/events.7.endAt}, and gets its value, and that
 * the local game's data leaves no date behind when an event, campaign or gacha moves. For the
 * latter, all texts are filled twice, once from the table as it is and once with a single row a
 * week later, and the dates in the pieces about that row are compared. NamedCells::Fill asks a
 * function for each table's JSON, so a changed table never has to be written to disk.
 */
#include "masterdata/NamedCells.h"
#include "core/corelib/DateTime.h"
#include "core/corelib/FileUtil.h"
#include "tests/support/SourcePath.h"

#include <doctest/doctest.h>
#include <regex>

namespace
{
namespace fs = std::filesystem;

std::string TableFile(std::string_view table)
{
    return SourcePath(fmt::format("world/tables{}.json", table));
}

/// What the local game tells when a table has this text: the rows of all others, the news, and the pictures with words
/// on them, by where they stand.
std::map<std::string, std::string> AllTold(const std::string& changed, const std::string& changedText)
{
    std::map<std::string, std::string> told;
    const auto jsonOf = [&](const std::string& table)
    { return table == changed ? changedText : FileUtil::Read(TableFile(table)); };
    // Cuts the filled text into pieces that each run up to and including the end mark, and files
    // them under the path and the line where they start.
    const auto add = [&](const fs::path& file, std::string_view end)
    {
        const std::string text = NamedCells::Fill(FileUtil::Read(file), file.string(), jsonOf);
        std::ptrdiff_t line = 1;
        for (std::size_t start = 0, next = 0; start < text.size(); start = next)
        {
            // Without a further end mark find gives npos and min picks the other value, so the
            // piece reaches exactly to the end of the text: with 10 characters and a mark of one,
            // 9 + 1.
            next = std::min(text.find(end, start), text.size() - end.size()) + end.size();
            const std::string& piece = told[fmt::format("{}:{}", file.string(), line)] =
                text.substr(start, next - start);
            line += std::ranges::count(piece, '\n');
        }
    };
    for (const auto& file : fs::recursive_directory_iterator(SourcePath("world/tables")))
        if (file.path().extension() == ".json" && file.path() != TableFile(changed))
            add(file, "\n");
    for (const auto& file : fs::directory_iterator(SourcePath("assets/series")))
        add(file, "</picture>");
    add(SourcePath("world/news.json"), "\n");
    return told;
}

std::vector<std::string> DaysIn(const std::string& text)
{
    // Full dates count from 2021 to 2089, so a 2099 date is no day that has to move. A bare 3日
    // counts, but not 3日間 (a duration), 3日目 (the third day) or 1日3回 (times a day).
    static const std::regex day("20(2[1-9]|[3-8]\\d)-\\d\\d-\\d\\d|\\d+月\\d+日|\\d+日(?!間|目|(に)?\\d+回)");
    return {std::sregex_token_iterator(text.begin(), text.end(), day), {}};
}

std::string AWeekLater(std::string row)
{
    const std::regex date("\\d{4}-\\d\\d-\\d\\d \\d\\d:\\d\\d:\\d\\d");
    // The matches point into this copy, as replacing text in the string being searched would
    // invalidate them. Their positions fit the changed row only while Format returns as many
    // characters as the pattern matches.
    const std::string before = row;
    for (std::sregex_iterator found(before.begin(), before.end(), date), end; found != end; ++found)
        row.replace(found->position(), found->length(), DateTime::Parse(found->str())->AddDays(7).Format());
    return row;
}
} // namespace

TEST_CASE("who moves an event, a campaign or a gacha moves one row, and nothing that names it still tells the old day")
{
    // The dot does not match a line break, so a match stays within one line, and the id has to be
    // its first column.
    const std::regex rowWithName("\\{\"id\": (\\d+),.*\"name\": \"([^\"]*)\".*");
    for (const std::string table : {"/events", "/campaign", "/gacha"})
    {
        const std::string text = FileUtil::Read(TableFile(table));
        const auto before = AllTold(table, text);
        int told = 0;
        for (std::sregex_iterator row(text.begin(), text.end(), rowWithName), end; row != end; ++row)
        {
            const std::string id = row->str(1), name = row->str(2);
            if (row->str().contains("2099-")) // it is always there
                continue;
            // A fresh copy for each row: only one has moved at a time, and the positions found in
            // the original text stay right.
            std::string moved = text;
            moved.replace(row->position(), row->length(), AWeekLater(row->str()));
            const auto after = AllTold(table, moved);
            for (const auto& [place, words] : before)
            {
                // A row's own id is cut off, or row 5 of another table would seem to be about
                // event 5. The place counts too, since a file's path can hold the id.
                const std::string about = place + words.substr(words.starts_with("{\"id\"") ? words.find(',') : 0);
                if (!about.contains(id) && !about.contains(name))
                    continue;
                const std::vector<std::string> days = DaysIn(words);
                const std::vector<std::string> later = DaysIn(after.at(place));
                // Days are compared by their order in the piece, which makes sense only when both
                // versions have equally many.
                REQUIRE(later.size() == days.size());
                for (std::size_t i = 0; i < days.size(); ++i)
                    CHECK_MESSAGE(days[i] != later[i],
                                  fmt::format("{} still tells {} when {} moves", place, days[i], name));
                told += !days.empty();
            }
        }
        // Guards against passing for nothing, for example when no row matches the pattern any
        // more.
        CHECK(told > 0);
    }
}

TEST_CASE("a text that names a cell gets it, and a wrong name is refused with file and line")
{
    const auto outcome = [](std::string_view text)
    {
        try
        {
            return NamedCells::Fill(text, "news.json",
                                    [](const std::string& table)
                                    {
                                        // Row 7 has quotes within its name, and row 8 has the name
                                        // of another cell as its value, which Fill refuses to
                                        // follow.
                                        return table != "/events" ? "" : R"({"data": [
                                            {"id": 7, "sort": 3, "name": "\"A\"", "endAt": "2026-06-30 22:59:59"},
                                            {"id": 8, "endAt": "{/events.7.endAt}"}]})";
                                    });
        }
        catch (const std::runtime_error& error)
        {
            return std::string(error.what());
        }
    };
    // Braces without a slash behind them stay as they are. A value keeps its JSON escapes, as the
    // quotes around A show. A number after the column shifts the date by days: June 30 + 1 is July
    // 1, and - 30 is May 31. What follows the colon is the date format, in which 05:00 stands for
    // itself. The line in a message counts the line breaks before the name, starting from 1.
    for (const auto& [text, expected] : std::map<std::string, std::string>{
             {"{0} {{playerId}} {id}", "{0} {{playerId}} {id}"},
             {"{/events.7.name} {/events.7.sort}", "\\\"A\\\" 3"},
             {"{/events.7.endAt:M月d日のH:mm}まで", "6月30日の22:59まで"},
             {"{/events.7.endAt+1}, {/events.7.endAt-30:M/d 05:00}", "2026-07-01 22:59:59, 5/31 05:00"},
             {"\n{/events.9.endAt}", "news.json:2: {/events.9.endAt}: there is no such cell"},
             {"{/events.7.ends}", "news.json:1: {/events.7.ends}: there is no such cell"},
             {"{/event.7.endAt}", "news.json:1: {/event.7.endAt}: there is no such cell"},
             {"{/events.7}", "news.json:1: {/events.7}: \"/events.7\" has fewer than 3 parts"},
             {"{/events.7.name:d日}", "news.json:1: {/events.7.name:d日}: \"\\\"A\\\"\" is no date"},
             {"{/events.8.endAt}", "news.json:1: {/events.8.endAt}: that cell names another one: name the other"}})
        CHECK(outcome(text) == expected);
}
