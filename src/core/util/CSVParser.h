#pragma once

#include "engine/base/Record.h"

/// A text table with a header line, whose names are the fields of its rows. Cells in double quotes may hold separators
/// and line ends. The parsers below are for use.
struct TextTable
{
    /// Calls `addRow` for a new record for each line. Throws a ParseFailedException.
    static void Parse(std::string_view text, char separator, int headerLine, const RecordType& type,
                      const std::function<void*()>& addRow);
    static std::string Reverse(char separator, const RecordType& type, const std::vector<const void*>& rows);
    static void LogFailure(const std::exception& failure);
};

/// Rows are records; numbers that cannot be read are 0, and columns without a field are passed over.
template<class T, char Separator>
struct TextTableParser
{
    /// Throws a ParseFailedException when the text is empty or a line has another number of cells than the header.
    static std::vector<T> Parse(std::string_view text, int rowOffset = 0)
    {
        std::vector<T> rows;
        TextTable::Parse(text, Separator, rowOffset, RecordTypeOf<T>(), [&] { return &rows.emplace_back(); });
        return rows;
    }

    /// Nothing, and a line in the log, when the text cannot be read.
    static std::optional<std::vector<T>> TryParse(std::string_view text)
    {
        try
        {
            return Parse(text);
        }
        catch (const std::exception& failure)
        {
            TextTable::LogFailure(failure);
            return std::nullopt;
        }
    }

    /// The rows as a table. Cells are not quoted.
    static std::string Reverse(const std::vector<T>& rows)
    {
        std::vector<const void*> records;
        for (const T& row : rows)
            records.push_back(&row);
        return TextTable::Reverse(Separator, RecordTypeOf<T>(), records);
    }
};

template<class T>
using CSVParser = TextTableParser<T, ','>;
template<class T>
using TSVParser = TextTableParser<T, '\t'>;
