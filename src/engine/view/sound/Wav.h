#pragma once

#include <cstdint>
#include <span>
#include <string>

namespace engine
{

/// The bytes of a WAV file. The channels take turns in the samples; the rate is that of each, a second.
std::string MakeWav(std::span<const std::int16_t> samples, int channels, int rate);

} // namespace engine
