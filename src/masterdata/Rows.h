#pragma once

#include <ranges>
#include <vector>

/// The first row for which the condition holds; null when there is none.
template<class Row, class Condition>
const Row* FirstWhere(const std::vector<Row>& rows, Condition condition)
{
    const auto found = std::ranges::find_if(rows, condition);
    return found == rows.end() ? nullptr : &*found;
}

template<class Row, class Condition>
const Row* LastWhere(const std::vector<Row>& rows, Condition condition)
{
    const auto found = std::find_if(rows.rbegin(), rows.rend(), condition);
    return found == rows.rend() ? nullptr : &*found;
}

/// All of them, in their order.
template<class Row, class Condition>
std::vector<const Row*> AllWhere(const std::vector<Row>& rows, Condition condition)
{
    std::vector<const Row*> result;
    for (const Row& row : rows)
        if (condition(row))
            result.push_back(&row);
    return result;
}

// The same for rows whose field has a value: FirstWith(All(), &DTOItem::type, "Coin").

template<class Row, class Base, class Field, class Value>
const Row* FirstWith(const std::vector<Row>& rows, Field Base::* field, const Value& value)
{
    return FirstWhere(rows, [&](const Row& row) { return row.*field == value; });
}

template<class Row, class Base, class Field, class Value>
const Row* LastWith(const std::vector<Row>& rows, Field Base::* field, const Value& value)
{
    return LastWhere(rows, [&](const Row& row) { return row.*field == value; });
}

template<class Row, class Base, class Field, class Value>
std::vector<const Row*> AllWith(const std::vector<Row>& rows, Field Base::* field, const Value& value)
{
    return AllWhere(rows, [&](const Row& row) { return row.*field == value; });
}
