/*
 * Keeps the faults that requests shall meet and counts down how often each still applies. One
 * mutex guards it all; a stall gives it up while it waits, so other threads can still add, clear
 * and take.
 */
#include "world/server/Faults.h"

#include <fnmatch.h>

namespace server
{

void Faults::Add(Fault fault)
{
    const std::lock_guard lock(_mutex);
    _faults.push_back(std::move(fault));
}

void Faults::Clear()
{
    const std::lock_guard lock(_mutex);
    _faults.clear();
    ++_clearings;
    _cleared.notify_all();
}

Fault Faults::Take(const std::string& path)
{
    std::unique_lock lock(_mutex);
    // Of several that match, the one added first is taken.
    const auto fault = std::ranges::find_if(_faults, [&](const Fault& each)
                                            { return fnmatch(each.path.c_str(), path.c_str(), 0) == 0; });
    if (fault == _faults.end())
        return {};
    // A copy, since the entry may be erased below or by another thread during the stall.
    const Fault taken = *fault;
    if (fault->times > 0 && --fault->times == 0)
        _faults.erase(fault);
    // Comparing the count makes a Clear end the stalls begun before it, while a chance wake-up
    // does not.
    if (taken.stall > 0)
        _cleared.wait_for(lock, std::chrono::duration<double>(taken.stall),
                          [this, before = _clearings] { return _clearings != before; });
    return taken;
}

} // namespace server
