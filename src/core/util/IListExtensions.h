#pragma once

#include "engine/base/Random.h"

#include <stdexcept>
#include <vector>

struct IListExtensions
{
    /// Any item of a list that has some. A single one takes no number from the shared generator.
    template<class T>
    static const T& Random(const std::vector<T>& list)
    {
        if (list.empty())
            throw std::runtime_error("List needs at least one entry to call Random()");
        return list.size() == 1 ? list.front() : engine::Random::Pick(list);
    }

    /// Any item, or that of an empty list: 0, none, an empty text.
    template<class T>
    static T RandomOrDefault(const std::vector<T>& list)
    {
        return list.empty() ? T() : Random(list);
    }

    /// Takes the last item off a list that has some.
    template<class T>
    static T PopLast(std::vector<T>& list)
    {
        if (list.empty())
            throw std::out_of_range("an empty list has no last item");
        T last = std::move(list.back());
        list.pop_back();
        return last;
    }
};
