#pragma once

#include "api/userdata/HomeEventModelOld.h"
#include "api/userdata/Row.h"
#include "api/userdata/Store.h"

class HomeEvent
{
public:
    /// A list that is not empty takes the place of the former one.
    void Update(Rows<HomeEventModelOld> list)
    {
        if (!list.empty())
            _list = std::move(list);
    }
    const Rows<HomeEventModelOld>& All() const { return _list; }

    /// Null when there is none.
    Row<HomeEventModelOld> Get(int eventId) const
    {
        const auto found = std::ranges::find(_list, eventId, [](const auto& one) { return one->eventId; });
        return found == _list.end() ? nullptr : *found;
    }

private:
    Rows<HomeEventModelOld> _list;
};
