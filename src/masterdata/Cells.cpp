/*
 * Reads numbers and lists out of table cells. The Try functions return nothing for a bad number,
 * while Int, and Ints through it, throw.
 */
#include "masterdata/Cells.h"

#include "core/util/StringUtil.h"

std::optional<int> Cells::TryInt(std::string_view cell)
{
    return StringUtil::ToNumber<int>(cell);
}

std::optional<float> Cells::TryFloat(std::string_view cell)
{
    return StringUtil::ToNumber<float>(cell);
}

int Cells::Int(std::string_view cell)
{
    if (const auto number = TryInt(cell))
        return *number;
    throw std::runtime_error(fmt::format("\"{}\" is no whole number", cell));
}

std::vector<std::string_view> Cells::Split(std::string_view cell, char separator, std::size_t atLeast)
{
    std::vector<std::string_view> pieces;
    for (std::size_t start = 0; start <= cell.size();)
    {
        // Without a further separator the piece runs to the end of the cell. The pieces view the
        // cell's own characters, so these must outlive them.
        const std::size_t end = std::min(cell.find(separator, start), cell.size());
        pieces.push_back(cell.substr(start, end - start));
        // For "1," the next start is 2, equal to the size, which still yields the empty last
        // piece; then 3 ends the loop.
        start = end + 1;
    }
    if (pieces.size() < atLeast)
        throw std::runtime_error(fmt::format("\"{}\" has fewer than {} parts", cell, atLeast));
    return pieces;
}

std::vector<int> Cells::Ints(std::string_view cell, char separator, std::size_t atLeast)
{
    std::vector<int> numbers;
    // An empty cell is no empty list here: its one empty piece goes to Int as well.
    for (const std::string_view piece : Split(cell, separator, atLeast))
        numbers.push_back(Int(piece));
    return numbers;
}

std::string Cells::WithLineBreaks(std::string cell)
{
    for (std::size_t at = 0; (at = cell.find("\\n", at)) != std::string::npos; at++)
        cell.replace(at, 2, "\n");
    return cell;
}
