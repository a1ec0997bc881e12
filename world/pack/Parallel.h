#pragma once

#include <cstddef>
#include <functional>

namespace pack
{

/// Calls the function with 0 to count - 1 on all processors, and waits. The first failure is thrown afterwards.
void ForEach(std::size_t count, const std::function<void(std::size_t)>& call);

} // namespace pack
