#pragma once

#include "engine/base/Record.h"

/// The sizes and colours that the whole game keeps to.
namespace YarboConfig
{
inline constexpr int CANVAS_WIDTH = 1280;
inline constexpr int CANVAS_HEIGHT = 720;

/// What the store's purchase service is set up with. A build for a store has its own text here.
inline constexpr const char* GOOGLE_PLAY_PURCHASE_CONFIG = "purchase-config";

/// A battle in debug mode tells the server nothing.
constexpr bool isInGameDebugMode()
{
    return false;
}

namespace SceneName
{
inline constexpr const char* START_UP = "StartUpScene";
inline constexpr const char* MAIN = "MainScene";
} // namespace SceneName

/// In points; CUSTOM keeps the size that the label has.
NAMED_ENUM(FontSize, int, CUSTOM = 0, SIZE_16 = 16, SIZE_18 = 18, SIZE_20 = 20, SIZE_24 = 24, SIZE_28 = 28,
           SIZE_30 = 30, SIZE_36 = 36, SIZE_40 = 40, SIZE_60 = 60)

/// Red, green and blue bytes; `custom` keeps the colour that the label has.
NAMED_ENUM(FontColorType, std::uint32_t, custom = 0x7FFFFFFF, black1 = 0x576770, white1 = 0xFFFFFF, gray1 = 0x82979D,
           gray2 = 0x806972, red1 = 0xB85C78, red2 = 0xF94361, green1 = 0x146768, purple1 = 0x926EA1, blue1 = 0x5695D4)

NAMED_ENUM(TextureColorType, std::uint32_t, white1 = 0xFFFFFF, white_f1f1ed = 0xF1F1ED, pink_dc9db0 = 0xDC9DB0,
           purple_d0a8e1 = 0xD0A8E1, green_95bcb5 = 0x95BCB5, red_b85c78 = 0xB85C78, black_576770 = 0x576770)
} // namespace YarboConfig
