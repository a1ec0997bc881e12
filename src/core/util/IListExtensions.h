#pragma once

#include "engine/base/Random.h"

#include <vector>

struct IListExtensions
{
    /// Any item of a list that has some. A single one takes no number from the shared generator.
    template<class T>
    static const T& Random(const std::vector<T>& list)
    {
        assert(!list.empty());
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
        assert(!list.empty());
        T last = std::move(list.back());
        list.pop_back();
        return last;
    }
};
