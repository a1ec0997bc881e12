#pragma once

#include <algorithm>
#include <vector>

/// What records do with their lists.
namespace Entries
{
/// The first entry whose field has the value; null when none has.
template<class Entry, class Field>
const Entry* Find(const std::vector<Entry>& list, Field Entry::* field, const Field& value)
{
    const auto found = std::ranges::find(list, value, field);
    return found == list.end() ? nullptr : &*found;
}

/// The same, or a new one at the end.
template<class Entry, class Field>
Entry& FindOrAdd(std::vector<Entry>& list, Field Entry::* field, const Field& value)
{
    if (const Entry* found = Find(list, field, value))
        return const_cast<Entry&>(*found);
    Entry& added = list.emplace_back();
    added.*field = value;
    return added;
}

template<class T>
bool Contains(const std::vector<T>& list, const T& value)
{
    return std::ranges::find(list, value) != list.end();
}

/// False when the list has it already.
template<class T>
bool AddOnce(std::vector<T>& list, const T& value)
{
    if (Contains(list, value))
        return false;
    list.push_back(value);
    return true;
}
} // namespace Entries
