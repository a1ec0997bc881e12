/*
 * Keeps each thread's accessors alive for one clear longer than they are in use.
 */
#include "masterdata/Master.h"

namespace
{
struct Kept
{
    std::shared_ptr<void> accessor;
    void (*forget)();
};
thread_local std::vector<Kept> inUse;
thread_local std::vector<Kept> before;
} // namespace

void MasterDataAccessor::Clear()
{
    for (const Kept& kept : inUse)
        kept.forget();
    // The assignment frees the accessors put aside by the clear before.
    before = std::exchange(inUse, {});
}

void MasterDataAccessor::Keep(std::shared_ptr<void> accessor, void (*forget)())
{
    inUse.push_back({std::move(accessor), forget});
}
