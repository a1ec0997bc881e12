#pragma once

#include "engine/view/draw/Picture.h"

extern "C" [[gnu::weak]] void __lsan_disable(); // only the sanitizers' build has them
extern "C" [[gnu::weak]] void __lsan_enable();

/// Decodes what may be a damaged picture. SDL_image 2.8 forgets the surface of such a JPEG: the leak check looks away.
inline std::expected<Picture, std::string> DecodeDamaged(std::span<const std::byte> file)
{
    if (__lsan_disable)
        __lsan_disable();
    auto picture = Picture::Decode(file);
    if (__lsan_enable)
        __lsan_enable();
    return picture;
}
