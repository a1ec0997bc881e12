#pragma once

#include "api/userdata/Row.h"
#include "engine/base/Event.h"

struct TextHash : std::hash<std::string_view>
{
    using is_transparent = void;
};

/// Where each key's row stands in the list of rows.
template<class Key>
struct RowPlaces : std::map<Key, std::size_t>
{
};
template<>
struct RowPlaces<int> : std::unordered_map<int, std::size_t>
{
};
template<>
struct RowPlaces<std::string> : std::unordered_map<std::string, std::size_t, TextHash, std::equal_to<>>
{
};

/// Rows by a key (a text, a number, or a pair of them), in the order in which their keys were first set.
template<class Key, class T>
class RowMap
{
    using KeyView = std::conditional_t<std::is_same_v<Key, std::string>, std::string_view, Key>;

public:
    /// The key and its new row, or null when it was removed.
    Event<const Key&, const Row<T>&> Changed;

    const Rows<T>& All() const { return _rows; }
    std::size_t Count() const { return _rows.size(); }

    Row<T> Find(KeyView key) const
    {
        const auto place = _places.find(key);
        return place == _places.end() ? nullptr : _rows[place->second];
    }

    void Set(const Key& key, Row<T> row)
    {
        const auto [place, isNew] = _places.try_emplace(key, _rows.size());
        if (isNew)
            _rows.push_back(row);
        else
            _rows[place->second] = row;
        Changed.Publish(key, row);
    }

    /// Keys that are not there are passed over.
    void Remove(const std::vector<Key>& keys)
    {
        std::vector<Key> removed;
        for (const Key& key : keys)
        {
            const auto place = _places.find(key);
            if (place == _places.end())
                continue;
            _rows[place->second] = nullptr;
            _places.erase(place);
            removed.push_back(key);
        }
        if (removed.empty())
            return;
        CloseGaps();
        for (const Key& key : removed)
            Changed.Publish(key, nullptr);
    }

    void Clear()
    {
        const auto places = std::exchange(_places, {});
        _rows.clear();
        if (Changed.HasSubscribers())
            for (const auto& [key, place] : places)
                Changed.Publish(key, nullptr);
    }

private:
    void CloseGaps()
    {
        std::vector<std::size_t> newPlaces(_rows.size());
        std::size_t next = 0;
        for (std::size_t i = 0; i < _rows.size(); i++)
        {
            newPlaces[i] = next;
            if (_rows[i])
                _rows[next++] = std::move(_rows[i]);
        }
        _rows.resize(next);
        for (auto& [key, place] : _places)
            place = newPlaces[place];
    }

    Rows<T> _rows;
    RowPlaces<Key> _places;
};
