/*
 * Turns PNG and JPEG bytes into pixels multiplied by alpha, and writes such pixels out again as
 * PNG. The head is parsed first, which both bounds the size and picks the loader, and only then
 * does SDL_image see the data. Saving divides by alpha in a copy, so the picture itself stays as
 * it was.
 */
#include "engine/view/draw/Picture.h"

#include <SDL2/SDL_image.h>

#include <mutex>

namespace engine
{
namespace
{

/// The largest side that every graphics card we meet can hold.
constexpr int MaxSide = 8192;

struct FreeSurface
{
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using SdlSurface = std::unique_ptr<SDL_Surface, FreeSurface>;

struct Dimensions
{
    /// By the file's first bytes: the library's own guess takes any "<svg" for a drawing.
    SDL_Surface* (*load)(SDL_RWops*);
    int width;
    int height;
};

int BigEndian(std::span<const std::byte> bytes, std::size_t at, int count)
{
    std::uint32_t value = 0;
    for (int i = 0; i < count; ++i)
        value = value << 8 | std::to_integer<std::uint32_t>(bytes[at + i]);
    // Four bytes with the top bit set would turn negative as an int. The caller must make sure
    // that the bytes are there.
    return int(std::min(value, 0x7fffffffu));
}

bool StartsWith(std::span<const std::byte> file, std::string_view start)
{
    return file.size() >= start.size() && std::memcmp(file.data(), start.data(), start.size()) == 0;
}

/// Reads the size from the file's head, so that a damaged one cannot make the decoder ask for gigabytes.
std::optional<Dimensions> ReadDimensions(std::span<const std::byte> file)
{
    // Eight bytes of signature and eight of chunk length and type come before the width at 16 and
    // the height at 20.
    if (StartsWith(file, "\x89PNG\r\n\x1a\n") && file.size() >= 24)
        return Dimensions{IMG_LoadPNG_RW, BigEndian(file, 16, 4), BigEndian(file, 20, 4)};
    if (!StartsWith(file, "\xff\xd8"))
        return std::nullopt;
    // Each segment is 0xff, a marker and a two-byte length. Nine bytes must remain, as a frame's
    // height is at 5 and its width at 7.
    for (std::size_t at = 2; at + 9 <= file.size() && file[at] == std::byte(0xff);)
    {
        const int marker = BigEndian(file, at + 1, 1);
        // The three left out lie in the same range but hold tables or are reserved, so they carry
        // no size.
        const bool startsFrame = marker >= 0xc0 && marker <= 0xcf && marker != 0xc4 && marker != 0xc8 && marker != 0xcc;
        if (startsFrame)
            return Dimensions{IMG_LoadJPG_RW, BigEndian(file, at + 7, 2), BigEndian(file, at + 5, 2)};
        // A second 0xff is padding and is passed singly. A length counts its own two bytes but not
        // the marker's, so 16 moves on by 18.
        at += marker == 0xff ? 1 : 2 + BigEndian(file, at + 2, 2);
    }
    return std::nullopt;
}

void MultiplyByAlpha(std::uint8_t* pixel)
{
    const int alpha = pixel[3];
    if (alpha == 255)
        return;
    // 127 makes the division round to the nearest: 200 at alpha 128 becomes 100.
    for (int i = 0; i < 3; ++i)
        pixel[i] = std::uint8_t((pixel[i] * alpha + 127) / 255);
}

void DivideByAlpha(std::uint8_t* pixel)
{
    const int alpha = pixel[3];
    if (alpha == 255 || alpha == 0)
        return;
    // Not an exact inverse: 100 at alpha 128 comes back as 199, not 200. A colour above its alpha
    // would pass 255, hence the limit.
    for (int i = 0; i < 3; ++i)
        pixel[i] = std::uint8_t(std::min(255, (pixel[i] * 255 + alpha / 2) / alpha));
}

} // namespace

std::expected<Picture, std::string> Picture::Decode(std::span<const std::byte> file)
{
    static std::once_flag once;
    std::call_once(once, [] { IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG); });

    const auto dimensions = ReadDimensions(file);
    if (!dimensions)
        return std::unexpected("neither a PNG nor a JPEG file");
    if (dimensions->width < 1 || dimensions->height < 1 || dimensions->width > MaxSide || dimensions->height > MaxSide)
        return std::unexpected("impossible size " + std::to_string(dimensions->width) + " x " +
                               std::to_string(dimensions->height));

    // The loader leaves the stream open, so it is closed here whether decoding worked or not.
    SDL_RWops* reader = SDL_RWFromConstMem(file.data(), int(file.size()));
    const SdlSurface decoded(dimensions->load(reader));
    SDL_RWclose(reader);
    if (!decoded)
        return std::unexpected(std::string(IMG_GetError()));

    // Straight into the picture: fresh memory costs more than the decoding does.
    Picture picture(decoded->w, decoded->h);
    // This surface borrows the picture's memory and does not free it; the vector must not be
    // resized while it is in use.
    const SdlSurface target(SDL_CreateRGBSurfaceWithFormatFrom(picture.pixels.data(), picture.width, picture.height, 32,
                                                               picture.width * 4, SDL_PIXELFORMAT_RGBA32));
    // Without this, a picture with alpha would be blended onto the empty target instead of copied
    // with its alpha.
    SDL_SetSurfaceBlendMode(decoded.get(), SDL_BLENDMODE_NONE);
    if (!target || SDL_BlitSurface(decoded.get(), nullptr, target.get(), nullptr) != 0)
        return std::unexpected(std::string(SDL_GetError()));
    for (std::size_t at = 0; at < picture.pixels.size(); at += 4)
        MultiplyByAlpha(&picture.pixels[at]);
    return picture;
}

std::optional<std::pair<int, int>> Picture::SizeOf(std::span<const std::byte> file)
{
    const auto dimensions = ReadDimensions(file);
    // MaxSide is not applied here, so a size can be given for a file that Decode refuses.
    if (!dimensions || dimensions->width < 1 || dimensions->height < 1)
        return std::nullopt;
    return std::pair(dimensions->width, dimensions->height);
}

bool Picture::SavePng(const std::filesystem::path& path) const
{
    std::vector<std::uint8_t> plain = pixels;
    for (std::size_t at = 0; at < plain.size(); at += 4)
        DivideByAlpha(&plain[at]);
    const SdlSurface surface(
        SDL_CreateRGBSurfaceWithFormatFrom(plain.data(), width, height, 32, width * 4, SDL_PIXELFORMAT_RGBA32));
    return surface && IMG_SavePNG(surface.get(), path.c_str()) == 0;
}

} // namespace engine
