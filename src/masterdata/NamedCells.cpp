/*
 * Replaces names of cells in a JSON text by the cells' values. Fill copies the text up to each
 * name, ValueOf takes the name apart and CellOf looks up the cell in the table that the source
 * returns. An inserted value is not searched for names again.
 */
#include "masterdata/NamedCells.h"

#include "core/corelib/DateTime.h"
#include "masterdata/Cells.h"

#include <simdjson.h>

namespace
{
constexpr std::string_view nameStart = "{/";

std::string CellOf(const std::string& json, int id, std::string_view column)
{
    // The parser owns the memory behind the rows and cells, so it has to live until the text is
    // made.
    simdjson::dom::parser parser;
    simdjson::dom::array rows;
    if (parser.parse(json)["data"].get(rows) == simdjson::SUCCESS)
        for (const simdjson::dom::element row : rows)
            if (std::int64_t own = 0; row["id"].get(own) == simdjson::SUCCESS && own == id)
                if (simdjson::dom::element cell; row[column].get(cell) == simdjson::SUCCESS)
                {
                    // Minify writes the cell as JSON again, with its escapes; the quotes are cut
                    // off because the text around the name has its own.
                    const std::string text = simdjson::minify(cell);
                    return cell.is_string() ? text.substr(1, text.size() - 2) : text;
                }
    throw std::runtime_error("there is no such cell");
}

/// "/events.902.endAt", then perhaps "+2" or "-1" days, then perhaps ":" and a pattern
std::string ValueOf(std::string_view name, const NamedCells::Source& source)
{
    const std::size_t colon = std::min(name.find(':'), name.size());
    // Limited by the colon, so that a "-" inside the pattern is not taken for days.
    // "/events.902.endAt-1:M月d日" gives the days "-1" and the pattern "M月d日".
    const std::size_t sign = std::min(name.find_first_of("+-"), colon);
    const std::string_view days = name.substr(sign, colon - sign);
    const auto path = Cells::Split(name.substr(0, sign), '.', 3);

    std::string cell = CellOf(source(std::string(path[0])), Cells::Int(path[1]), path[2]);
    if (cell.contains(nameStart))
        throw std::runtime_error("that cell names another one: name the other");
    // With neither days nor pattern the cell need not be a date.
    if (sign == name.size())
        return cell;
    const std::optional<DateTime> date = DateTime::Parse(cell);
    if (!date)
        throw std::runtime_error(fmt::format("\"{}\" is no date", cell));
    return date->AddDays(days.empty() ? 0 : Cells::Int(days))
        .Format(colon == name.size() ? DateTime::Standard : name.substr(colon + 1));
}
} // namespace

std::string NamedCells::Fill(std::string_view text, std::string_view place, const Source& source)
{
    std::string filled;
    for (std::size_t at = 0;;)
    {
        const std::size_t brace = std::min(text.find(nameStart, at), text.size());
        filled += text.substr(at, brace - at);
        if (brace == text.size())
            return filled;
        const std::size_t end = std::min(text.find('}', brace), text.size());
        const std::string_view name = text.substr(brace + 1, end - brace - 1);
        try
        {
            filled += ValueOf(name, source);
        }
        catch (const std::runtime_error& error)
        {
            const auto line = 1 + std::ranges::count(text.substr(0, brace), '\n');
            throw std::runtime_error(fmt::format("{}:{}: {{{}}}: {}", place, line, name, error.what()));
        }
        // Without a closing brace, end is the text's size and one more would lie outside it.
        at = std::min(end + 1, text.size());
    }
}
