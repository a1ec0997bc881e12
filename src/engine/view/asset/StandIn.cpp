#include "engine/view/asset/StandIn.h"

namespace engine
{

Picture StandInPicture()
{
    constexpr int Side = 64;
    constexpr std::array<std::uint8_t, 4> mist{0xf5, 0xf3, 0xfb, 0xff};
    constexpr std::array<std::uint8_t, 4> line{0xb9, 0xb3, 0xd6, 0xff};

    Picture picture(Side, Side);
    for (int y = 0; y < Side; ++y)
        for (int x = 0; x < Side; ++x)
        {
            // The distance to the nearest side: 0 and 1 make a frame two pixels wide.
            const bool edge = std::min({x, y, Side - 1 - x, Side - 1 - y}) < 2;
            const bool cross = std::abs(x - y) < 2 || std::abs(Side - 1 - x - y) < 2;
            std::ranges::copy(edge || cross ? line : mist, picture.At(x, y));
        }
    return picture;
}

} // namespace engine
