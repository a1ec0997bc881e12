#pragma once

#include "api/userdata/RowMap.h"
#include "api/userdata/Store.h"

/// The members that tell a store's rows apart: one of them, or two.
template<auto... members>
struct RowKey;
template<class Class, class Value, Value Class::* member>
struct RowKey<member>
{
    using Row = Class;
    using Key = Value;
    static const Key& Of(const Row& row) { return row.*member; }
};
template<class Base, class First, class Class, class Second, First Base::* first, Second Class::* second>
struct RowKey<first, second>
{
    using Row = Class;
    using Key = std::pair<First, Second>;
    static Key Of(const Row& row) { return {row.*first, row.*second}; }
};

/// A store whose rows are added and replaced but never removed, even by an answer that has the complete list:
///
///     class UserTicket : public MergedLocalData<&UserTicketModel::ticketId>
template<auto... members>
class MergedLocalData
{
public:
    using T = typename RowKey<members...>::Row;
    using Key = typename RowKey<members...>::Key;

    void Update(const Rows<T>& list, bool /*clear*/ = false)
    {
        for (const auto& row : list)
            Update(row);
    }
    void Update(const Row<T>& row) { map.Set(RowKey<members...>::Of(*row), row); }

    /// In the order in which the keys first came. Good until the next update.
    const Rows<T>& All() const { return map.All(); }
    int Count() const { return static_cast<int>(map.Count()); }

    /// Tells of each row that is added or replaced.
    Event<const Key&, const Row<T>&>& Changed() { return map.Changed; }

protected:
    RowMap<Key, T> map;
};
