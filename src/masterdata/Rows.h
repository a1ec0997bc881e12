#pragma once

#include <unordered_map>
#include <vector>

/// The first row whose field has the value; null when none has.
template<class Row, class Base, class Field, class Value>
const Row* FirstWith(const std::vector<Row>& rows, Field Base::*field, const Value& value)
{
    for (const Row& row : rows)
        if (row.*field == value)
            return &row;
    return nullptr;
}

/// The rows whose field has the value.
template<class Row, class Base, class Field, class Value>
std::vector<const Row*> AllWith(const std::vector<Row>& rows, Field Base::*field, const Value& value)
{
    std::vector<const Row*> result;
    for (const Row& row : rows)
        if (row.*field == value)
            result.push_back(&row);
    return result;
}

/// Field value to row. Of rows with the same value the last one counts.
template<class Row, class Base, class Field>
std::unordered_map<Field, const Row*> IndexBy(const std::vector<Row>& rows, Field Base::*field)
{
    std::unordered_map<Field, const Row*> index;
    for (const Row& row : rows)
        index[row.*field] = &row;
    return index;
}

/// Field value to the rows that have it, in their order.
template<class Row, class Base, class Field>
std::unordered_map<Field, std::vector<const Row*>> GroupBy(const std::vector<Row>& rows, Field Base::*field)
{
    std::unordered_map<Field, std::vector<const Row*>> groups;
    for (const Row& row : rows)
        groups[row.*field].push_back(&row);
    return groups;
}

/// The row that an index has under the key; null when there is none.
template<class Key, class Row>
const Row* RowAt(const std::unordered_map<Key, const Row*>& index, const Key& key)
{
    const auto found = index.find(key);
    return found == index.end() ? nullptr : found->second;
}
