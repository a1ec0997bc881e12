/*
 * Reads separated text into records and writes records back as text, with the field list of a
 * RecordType in place of code for each row type. Parse evens out the line ends, skips the lines
 * above the header, takes the header as keys, then cuts the rest line by line and has addRow
 * supply the record that each line fills. The remaining text is a view that TakeLine shortens from
 * the front, so the calls must run in the order of the lines. Reverse walks the same fields in
 * their declared order.
 */
#include "core/util/CSVParser.h"

#include "core/util/ParseFailedException.h"
#include "core/util/StringUtil.h"
#include "engine/base/Log.h"

namespace
{
using Cells = std::vector<std::string>;

// Takes one line from the text. A double quote only switches quoting on or off.
Cells TakeLine(std::string_view& text, char separator)
{
    // Starting with one cell makes n separators give n + 1 cells, so an empty line still counts as
    // one empty cell.
    Cells cells(1);
    bool isQuoted = false;
    while (!text.empty())
    {
        const char c = text.front();
        text.remove_prefix(1);
        // Quotes are dropped, not copied: "a,b" in quotes becomes the single cell a,b. A doubled
        // quote switches twice and leaves nothing in the cell.
        if (c == '"')
            isQuoted = !isQuoted;
        else if (c == separator && !isQuoted)
            cells.emplace_back();
        else if (c == '\n' && !isQuoted)
            break;
        else
            cells.back() += c;
    }
    return cells;
}

void SetValue(const RecordType::Field& field, void* record, const std::string& value)
{
    void* at = field.In(record);
    switch (field.type->kind)
    {
    case FieldKind::Int32:
        *static_cast<int*>(at) = StringUtil::StringToInt(value);
        break;
    case FieldKind::UInt32:
        *static_cast<std::uint32_t*>(at) = StringUtil::StringToUInt(value);
        break;
    case FieldKind::Int64:
        *static_cast<std::int64_t*>(at) = StringUtil::StringToLong(value);
        break;
    case FieldKind::Float:
        *static_cast<float*>(at) = StringUtil::StringToFloat(value);
        break;
    case FieldKind::Text:
        *static_cast<std::string*>(at) = value;
        break;
    // A column whose field is of a kind without a case ends the whole parse instead of leaving the
    // field silently unset.
    default:
        throw ParseFailedException(fmt::format("SetValue Err : name = {} : val = {}", field.name, value));
    }
}

std::string GetValue(const RecordType::Field& field, const void* record)
{
    const void* at = field.In(record);
    switch (field.type->kind)
    {
    case FieldKind::Int32:
        return std::to_string(*static_cast<const int*>(at));
    case FieldKind::UInt32:
        return std::to_string(*static_cast<const std::uint32_t*>(at));
    case FieldKind::Int64:
        return std::to_string(*static_cast<const std::int64_t*>(at));
    case FieldKind::Float:
        return fmt::format("{}", *static_cast<const float*>(at));
    case FieldKind::Double:
        return fmt::format("{}", *static_cast<const double*>(at));
    case FieldKind::Bool:
        return *static_cast<const bool*>(at) ? "True" : "False";
    case FieldKind::Text:
        return *static_cast<const std::string*>(at);
    default:
        return {};
    }
}

void ParseLine(const Cells& keys, const Cells& vals, const RecordType& type, void* record)
{
    // Indexing vals by the key's place relies on Parse having compared both sizes. Of two columns
    // with the same name, the right one wins.
    for (std::size_t i = 0; i < keys.size(); i++)
        if (const RecordType::Field* field = type.Find(keys[i]))
            SetValue(*field, record, vals[i]);
}

std::string WithPlainLineEnds(std::string_view text)
{
    std::string result = StringUtil::ConvertEnvironmentNewLineCode(text);
    // Pairs must be joined before this step, or "\r\n" would become two line ends with an empty
    // line between them.
    std::ranges::replace(result, '\r', '\n');
    return result;
}
} // namespace

void TextTable::Parse(std::string_view text, char separator, int headerLine, const RecordType& type,
                      const std::function<void*()>& addRow)
{
    if (text.empty())
        throw ParseFailedException("Empty text cannot be parsed.");

    const std::string lines = WithPlainLineEnds(text);
    std::string_view rest = lines;
    for (int line = 0; line < headerLine; line++)
        TakeLine(rest, separator);
    const Cells keys = TakeLine(rest, separator);
    // A line end after the last row leaves nothing to read, so it adds no row.
    while (!rest.empty())
    {
        const Cells vals = TakeLine(rest, separator);
        if (vals.size() != keys.size())
            throw ParseFailedException(
                fmt::format("Vals Length Error : key = {} vals =  {}", keys.size(), vals.size()));
        // The record is requested only after the length check, so a line of the wrong length adds
        // none.
        ParseLine(keys, vals, type, addRow());
    }
}

std::string TextTable::Reverse(char separator, const RecordType& type, const std::vector<const void*>& rows)
{
    std::string text;
    for (const RecordType::Field& field : type.fields)
        text += field.name + separator;
    for (const void* row : rows)
    {
        // Every cell is followed by a separator, and the last one of the line before becomes the
        // line end here. This needs a type with at least one field.
        text.back() = '\n';
        for (const RecordType::Field& field : type.fields)
            text += GetValue(field, row) + separator;
    }
    text.pop_back();
    return text;
}

void TextTable::LogFailure(const std::exception& failure)
{
    LogWarning("text table: {}", failure.what());
}
