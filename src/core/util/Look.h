#pragma once

#include "engine/base/Geometry.h"

/// The colours of assets/look.md. Layouts and tags know them in small letters: color="ink", <color=rose>.
namespace Look
{
inline constexpr Color Night = Color::FromRgb(0x2B2E57); // headings, plates on pictures
inline constexpr Color Ink = Color::FromRgb(0x4A5570);   // body text
inline constexpr Color Quiet = Color::FromRgb(0x626B86); // notes, units, times
inline constexpr Color Rose = Color::FromRgb(0xC93A64);  // the main action, links, changed values
inline constexpr Color Dusk = Color::FromRgb(0x6470C0);  // small icons, scroll bars
inline constexpr Color Lamp = Color::FromRgb(0xFFE7A8);  // "on", periods, highlights
inline constexpr Color Mist = Color::FromRgb(0xF5F3FB);  // inset areas
inline constexpr Color Paper = Color::FromRgb(0xFFFFFF); // sheets
inline constexpr Color Line = Color::FromRgb(0xDAD7EA);  // hairlines
inline constexpr Color Veil = Color::FromRgb(0x1E1F48);  // over what lies behind a popup
} // namespace Look
