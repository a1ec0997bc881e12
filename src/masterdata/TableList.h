#pragma once

#include "engine/base/Record.h"

/// Every table that the game reads.
struct TableList
{
    struct Table
    {
        std::string_view path; // with {0} and so on for its keys
        const RecordType* row;
    };
    static const std::vector<Table>& All();

    /// The table of a name like "/event/item/12"; null when the game reads none of that name.
    static const Table* Find(std::string_view csvName);
};
