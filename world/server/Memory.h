#pragma once

#include <malloc.h>

namespace server
{

/// For a program that is only the server, before its threads start. A large answer passes through megabytes of buffers,
/// on any of the listener's many threads. With a heap for each, and pages given back at once, fetching fresh pages
/// takes several times as long as the answer itself.
inline void ShareAndKeepMemory()
{
#ifdef M_ARENA_MAX
    mallopt(M_ARENA_MAX, 1);
    mallopt(M_MMAP_THRESHOLD, 16 << 20);
    mallopt(M_TRIM_THRESHOLD, 32 << 20);
#endif
}

} // namespace server
