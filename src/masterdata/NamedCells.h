#pragma once

#include <functional>

/// Texts of the local game that name a cell of a table instead of repeating it: `{/events.902.endAt}` is the column
/// endAt of row 902 in "/events". A date may be written by a pattern of DateTime, and some days earlier or later:
/// `{/events.902.endAt-1:M月d日}`.
struct NamedCells
{
    /// The JSON of a table by its name; may throw when there is none.
    using Source = std::function<std::string(const std::string& table)>;

    /// Puts the cells into a JSON text, escaped as there. `place` is the text's own file: a std::runtime_error tells it
    /// and the line of a name that stands for nothing.
    static std::string Fill(std::string_view text, std::string_view place, const Source& source);
};
