#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

/// The places of a list's rows by their keys: texts, numbers, or pairs of numbers. Compiled once for each kind of key,
/// in the source file, where a new kind gets its line.
///
/// A table of places finds the keys by their hash. With thousands of cards in one answer this takes a third of the time
/// of the standard map.
template<class Key>
class KeyPlaces
{
public:
    using KeyView = std::conditional_t<std::is_same_v<Key, std::string>, std::string_view, Key>;
    static constexpr std::size_t none = ~std::size_t(0);

    std::size_t Find(KeyView key) const;

    /// The key's place; a new one at the end when it had none.
    std::size_t Enter(KeyView key);

    /// Drops the keys of these places, and moves the others up.
    void CloseGaps(const std::function<bool(std::size_t place)>& isGap);

    /// Gives the keys that were there.
    std::vector<Key> Clear();

private:
    static constexpr std::uint32_t free = ~0u;
    struct Place
    {
        std::uint32_t hash = 0;
        std::uint32_t place = free; // in the list
    };

    static std::uint32_t Hash(KeyView key);

    /// The key's entry, or the free one that it would take.
    const Place& PlaceOf(KeyView key, std::uint32_t hash) const;
    Place& PlaceOf(KeyView key, std::uint32_t hash);
    void MakePlaces(std::size_t least);

    std::vector<Key> _keys;
    std::vector<Place> _places; // at least twice as many as keys
};
