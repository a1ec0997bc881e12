#pragma once

#include "api/userdata/RowMap.h"
#include "api/userdata/Store.h"

template<class Member>
struct MemberPointer;
template<class Class, class Value>
struct MemberPointer<Value Class::*>
{
    using Row = Class;
    using Key = Value;
};

/// A store whose rows are added and replaced but never removed, even by an answer that has the complete list:
///
///     class UserTicket : public MergedLocalData<&UserTicketModel::ticketId>
template<auto key>
class MergedLocalData
{
public:
    using T = typename MemberPointer<decltype(key)>::Row;
    using Key = typename MemberPointer<decltype(key)>::Key;

    void Update(const Rows<T>& list, bool /*clear*/ = false)
    {
        for (const auto& row : list)
            Update(row);
    }
    void Update(const Row<T>& row) { map.Set((*row).*key, row); }

    /// In the order in which the keys first came. Good until the next update.
    const Rows<T>& All() const { return map.All(); }
    int Count() const { return static_cast<int>(map.Count()); }

    /// Tells of each row that is added or replaced.
    Event<const Key&, const Row<T>&>& Changed() { return map.Changed; }

protected:
    RowMap<Key, T> map;
};
