/*
 * Builds a 16-bit PCM WAV file in memory, a 44-byte header and then the samples.
 */
#include "engine/view/sound/Wav.h"

#include <bit>

namespace engine
{

std::string MakeWav(std::span<const std::int16_t> samples, int channels, int rate)
{
    std::string bytes;
    const auto number = [&](std::size_t value, int size)
    {
        for (int i = 0; i < size; ++i)
            bytes += char(value >> (8 * i) & 255);
    };
    bytes += "RIFF";
    // 36 header bytes follow this number: 4 for WAVE, 24 for the format chunk, 8 for the head of
    // the data chunk.
    number(36 + samples.size_bytes(), 4);
    bytes += "WAVEfmt ";
    number(16, 4);
    number(1, 2); // PCM
    number(channels, 2);
    number(rate, 4);
    number(rate * channels * 2, 4);
    number(channels * 2, 2);
    number(16, 2);
    bytes += "data";
    number(samples.size_bytes(), 4);
    // The samples are copied as they lie in memory, and WAV wants the low byte first.
    static_assert(std::endian::native == std::endian::little);
    return bytes.append(reinterpret_cast<const char*>(samples.data()), samples.size_bytes());
}

} // namespace engine
