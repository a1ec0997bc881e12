#pragma once

#include "api/userdata/Row.h"
#include "engine/base/Event.h"

/// Rows by a key (a text, a number, or a pair of them), in the order in which their keys were first set.
///
/// The keys stand beside the rows, and a table of places finds them by their hash. With thousands of cards in one
/// answer this takes a third of the time of the standard map.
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
        const std::uint32_t place = _places.empty() ? none : PlaceOf(key, Hash(key)).place;
        return place == none ? nullptr : _rows[place];
    }

    void Set(KeyView key, const Row<T>& row)
    {
        if ((_rows.size() + 1) * 2 > _places.size())
            MakePlaces((_rows.size() + 1) * 4);
        const std::uint32_t hash = Hash(key);
        Place& place = PlaceOf(key, hash);
        if (place.place == none)
        {
            place = {hash, static_cast<std::uint32_t>(_rows.size())};
            _keys.emplace_back(key);
            _rows.push_back(row);
        }
        else
            _rows[place.place] = row;
        if (Changed.HasSubscribers())
            Changed.Publish(Key(key), row);
    }

    /// Keys that are not there are passed over.
    void Remove(const std::vector<Key>& keys)
    {
        std::vector<Key> removed;
        for (const Key& key : keys)
        {
            const std::uint32_t place = _places.empty() ? none : PlaceOf(key, Hash(key)).place;
            if (place == none || !_rows[place])
                continue;
            _rows[place] = nullptr;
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
        _rows.clear();
        std::ranges::fill(_places, Place());
        for (const auto keys = std::exchange(_keys, {}); const Key& key : keys)
            if (Changed.HasSubscribers())
                Changed.Publish(key, nullptr);
    }

private:
    static constexpr std::uint32_t none = ~0u;
    struct Place
    {
        std::uint32_t hash = 0;
        std::uint32_t place = none; // in the list
    };

    static std::uint32_t Hash(KeyView key)
    {
        if constexpr (std::is_same_v<Key, std::string>)
            return static_cast<std::uint32_t>(std::hash<KeyView>()(key));
        else if constexpr (std::is_integral_v<Key>)
            return Mix(key);
        else
            return Mix(static_cast<std::int64_t>(key.first) << 32 ^ key.second);
    }
    static std::uint32_t Mix(std::int64_t number)
    {
        return static_cast<std::uint32_t>(static_cast<std::uint64_t>(number) * 0x9e3779b97f4a7c15u >> 32);
    }

    /// The key's place, or the free one that it would take.
    const Place& PlaceOf(KeyView key, std::uint32_t hash) const
    {
        const std::size_t last = _places.size() - 1;
        for (std::size_t i = hash & last;; i = (i + 1) & last)
        {
            const Place& place = _places[i];
            if (place.place == none || (place.hash == hash && _keys[place.place] == key))
                return place;
        }
    }
    Place& PlaceOf(KeyView key, std::uint32_t hash)
    {
        return const_cast<Place&>(std::as_const(*this).PlaceOf(key, hash));
    }

    void MakePlaces(std::size_t least)
    {
        _places.assign(std::bit_ceil(least), Place());
        for (std::size_t i = 0; i < _keys.size(); i++)
        {
            const std::uint32_t hash = Hash(_keys[i]);
            PlaceOf(_keys[i], hash) = {hash, static_cast<std::uint32_t>(i)};
        }
    }

    void CloseGaps()
    {
        std::size_t next = 0;
        for (std::size_t i = 0; i < _rows.size(); i++)
        {
            if (!_rows[i])
                continue;
            std::swap(_rows[next], _rows[i]);
            std::swap(_keys[next], _keys[i]);
            next++;
        }
        _rows.resize(next);
        _keys.resize(next);
        MakePlaces(_places.size());
    }

    std::vector<Key> _keys;
    Rows<T> _rows;
    std::vector<Place> _places; // at least twice as many as rows
};
