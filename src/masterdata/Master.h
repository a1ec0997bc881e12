#pragma once

#include <memory>
#include <vector>

/// Holds the one accessor of each kind. A new file drops them all, with everything they had parsed and worked out.
class MasterDataAccessor
{
public:
    /// From now on every table is read anew. Rows and accessors of before stay as they were until the next time, so
    /// that a page that was showing them can close in peace.
    static void Clear();

    /// Owns an accessor until the tables are cleared; `forget` is called then.
    static void Keep(std::shared_ptr<void> accessor, void (*forget)());
};

/// The accessor of a table: Master<CardMasterAccessor>().Find(cardId). Don't keep it or its rows beyond a wait. For the
/// thread that loaded the tables.
template<class Accessor>
Accessor& Master()
{
    static thread_local Accessor* current = nullptr;
    if (!current)
    {
        auto accessor = std::make_shared<Accessor>();
        current = accessor.get();
        MasterDataAccessor::Keep(std::move(accessor), [] { current = nullptr; });
    }
    return *current;
}
