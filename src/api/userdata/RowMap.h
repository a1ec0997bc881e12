#pragma once

#include "api/userdata/KeyPlaces.h"
#include "api/userdata/Row.h"
#include "engine/base/Event.h"

/// Rows by a key (a text, a number, or a pair of them), in the order in which their keys were first set.
template<class Key, class T>
class RowMap
{
    using KeyView = typename KeyPlaces<Key>::KeyView;

public:
    /// The key and its new row, or null when it was removed.
    Event<const Key&, const Row<T>&> Changed;

    const Rows<T>& All() const { return _rows; }
    std::size_t Count() const { return _rows.size(); }

    Row<T> Find(KeyView key) const
    {
        const std::size_t place = _keys.Find(key);
        return place == _keys.none ? nullptr : _rows[place];
    }

    void Set(KeyView key, const Row<T>& row)
    {
        const std::size_t place = _keys.Enter(key);
        if (place == _rows.size())
            _rows.push_back(row);
        else
            _rows[place] = row;
        if (Changed.HasSubscribers())
            Changed.Publish(Key(key), row);
    }

    /// Keys that are not there are passed over.
    void Remove(const std::vector<Key>& keys)
    {
        std::vector<Key> removed;
        for (const Key& key : keys)
        {
            const std::size_t place = _keys.Find(key);
            if (place == _keys.none || !_rows[place])
                continue;
            _rows[place] = nullptr;
            removed.push_back(key);
        }
        if (removed.empty())
            return;
        _keys.CloseGaps([this](std::size_t place) { return !_rows[place]; });
        std::erase(_rows, nullptr);
        for (const Key& key : removed)
            Changed.Publish(key, nullptr);
    }

    void Clear()
    {
        _rows.clear();
        for (const auto keys = _keys.Clear(); const Key& key : keys)
            if (Changed.HasSubscribers())
                Changed.Publish(key, nullptr);
    }

private:
    KeyPlaces<Key> _keys;
    Rows<T> _rows;
};
