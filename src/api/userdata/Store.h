#pragma once

#include "core/corelib/DateTime.h"

#include <functional>
#include <memory>

/// What the game knows of the player's state on the server, kept in one store for each kind of row.
class ServerData
{
public:
    /// Makes every store anew, as if nobody had logged in yet. References to stores stay good.
    static void Reset();

    /// The game clock.
    static DateTime Now();

    template<class T>
    friend T& Store();

private:
    static void OnReset(std::function<void()> renew);
};

/// The one store of a type, made when first asked for: Store<UserCard>().GetById(userCardId).
template<class T>
T& Store()
{
    // Never destroyed, so that what still runs at the program's end may read it.
    static T* const store = []
    {
        T* made = new T;
        ServerData::OnReset(
            [made]
            {
                std::destroy_at(made);
                std::construct_at(made);
            });
        return made;
    }();
    return *store;
}
