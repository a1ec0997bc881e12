#include "masterdata/NamedCells.h"

#include <doctest/doctest.h>

TEST_CASE("a text that names a cell gets it, and a wrong name is refused with file and line")
{
    const auto outcome = [](std::string_view text)
    {
        try
        {
            return NamedCells::Fill(text, "news.json",
                                    [](const std::string& table)
                                    {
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
