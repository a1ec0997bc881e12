/*
 * Finds the place of a key in a list through a hash table with open addressing, whose entries
 * point into _keys. Find and Enter share the probe in PlaceOf, which needs a power-of-two size and
 * at least one free entry to end.
 */
#include "api/userdata/KeyPlaces.h"

#include <bit>

template<class Key>
std::size_t KeyPlaces<Key>::Find(KeyView key) const
{
    // An empty table has no entry to probe, so PlaceOf must not be called on it.
    const std::uint32_t place = _places.empty() ? free : PlaceOf(key, Hash(key)).place;
    return place == free ? none : place;
}

template<class Key>
std::size_t KeyPlaces<Key>::Enter(KeyView key)
{
    // Keeps the table at most half full. The first key makes 4 entries; the third needs 6 and gets
    // bit_ceil(12) = 16.
    if ((_keys.size() + 1) * 2 > _places.size())
        MakePlaces((_keys.size() + 1) * 4);
    const std::uint32_t hash = Hash(key);
    Place& place = PlaceOf(key, hash);
    if (place.place == free)
    {
        place = {hash, static_cast<std::uint32_t>(_keys.size())};
        _keys.emplace_back(key);
    }
    return place.place;
}

template<class Key>
void KeyPlaces<Key>::CloseGaps(const std::function<bool(std::size_t place)>& isGap)
{
    std::size_t next = 0;
    // Asks isGap with the old places, in rising order; the keys that stay keep their order.
    for (std::size_t i = 0; i < _keys.size(); i++)
        if (!isGap(i))
            std::swap(_keys[next++], _keys[i]);
    _keys.resize(next);
    // Keys have moved up, so the old entries point to wrong places and are all made anew.
    MakePlaces(_places.size());
}

template<class Key>
std::vector<Key> KeyPlaces<Key>::Clear()
{
    std::ranges::fill(_places, Place());
    return std::exchange(_keys, {});
}

template<class Key>
std::uint32_t KeyPlaces<Key>::Hash(KeyView key)
{
    const auto mix = [](std::int64_t number)
    { return static_cast<std::uint32_t>(static_cast<std::uint64_t>(number) * 0x9e3779b97f4a7c15u >> 32); };
    if constexpr (std::is_same_v<Key, std::string>)
        return static_cast<std::uint32_t>(std::hash<KeyView>()(key));
    else if constexpr (std::is_integral_v<Key>)
        return mix(key);
    else
        return mix(static_cast<std::int64_t>(key.first) << 32 ^ key.second);
}

template<class Key>
auto KeyPlaces<Key>::PlaceOf(KeyView key, std::uint32_t hash) const -> const Place&
{
    const std::size_t last = _places.size() - 1;
    // The mask wraps the probe: with 8 entries, hash 15 starts at 7 and goes on to 0.
    for (std::size_t i = hash & last;; i = (i + 1) & last)
    {
        const Place& place = _places[i];
        // The free test comes first, as a free entry has no key to compare.
        if (place.place == free || (place.hash == hash && _keys[place.place] == key))
            return place;
    }
}

template<class Key>
auto KeyPlaces<Key>::PlaceOf(KeyView key, std::uint32_t hash) -> Place&
{
    return const_cast<Place&>(std::as_const(*this).PlaceOf(key, hash));
}

template<class Key>
void KeyPlaces<Key>::MakePlaces(std::size_t least)
{
    _places.assign(std::bit_ceil(least), Place());
    for (std::size_t i = 0; i < _keys.size(); i++)
    {
        const std::uint32_t hash = Hash(_keys[i]);
        PlaceOf(_keys[i], hash) = {hash, static_cast<std::uint32_t>(i)};
    }
}

// The template bodies are only in this source file, so a key kind without a line here would not
// link.
template class KeyPlaces<std::string>;
template class KeyPlaces<int>;
template class KeyPlaces<std::pair<int, int>>;
