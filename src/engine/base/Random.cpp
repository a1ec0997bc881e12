/*
 * Keeps the one shared generator, built on first use from the clock.
 */
#include "engine/base/Random.h"

namespace engine
{

RandomGenerator& Random::Shared()
{
    static RandomGenerator shared(
        static_cast<std::uint64_t>(std::chrono::system_clock::now().time_since_epoch().count()));
    return shared;
}

} // namespace engine
