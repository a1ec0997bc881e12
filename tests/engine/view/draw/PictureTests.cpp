/*
 * Checks that pictures survive being written to a file and decoded again, and that broken files
 * give an error instead of a crash. Helpers build one small sample, save a PNG or JPEG in a
 * temporary folder and hand back the file's bytes, which the cases then decode whole, cut short or
 * altered.
 */
#include "tests/TemporaryFolder.h"
#include "tests/engine/view/Stage.h"
#include "tests/support/DecodeDamaged.h"

#include <SDL2/SDL_image.h>

#include <fstream>

namespace
{

std::vector<std::byte> ReadFile(const std::filesystem::path& path)
{
    std::ifstream file(path, std::ios::binary);
    const std::string text((std::istreambuf_iterator<char>(file)), {});
    const auto bytes = std::as_bytes(std::span(text));
    return {bytes.begin(), bytes.end()};
}

Picture Sample()
{
    // The upper half is half-transparent red, the lower an opaque ramp; at x = 29 its channels are
    // 145, 87 and 29, so none carries into the next.
    return MakePicture(30, 20,
                       [](int x, int y) { return std::uint32_t(y < 10 ? 0x80FF0000 : 0xFF000000 + x * 0x050301); });
}

std::vector<std::byte> PngFile()
{
    const TemporaryFolder folder;
    const auto path = folder.path + "/picture.png";
    REQUIRE(Sample().SavePng(path));
    return ReadFile(path);
}

std::vector<std::byte> JpegFile()
{
    const TemporaryFolder folder;
    const auto path = folder.path + "/picture.jpg";
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, 30, 20, 24, SDL_PIXELFORMAT_RGB24);
    SDL_FillRect(surface, nullptr, SDL_MapRGB(surface->format, 200, 100, 50));
    REQUIRE(IMG_SaveJPG(surface, path.c_str(), 95) == 0);
    SDL_FreeSurface(surface);
    return ReadFile(path);
}

} // namespace

TEST_CASE("Pictures come back from a PNG as they were saved, and from a JPEG nearly so")
{
    const auto png = Picture::Decode(PngFile());
    REQUIRE(png);
    CHECK(png->pixels == Sample().pixels);

    const auto jpeg = Picture::Decode(JpegFile());
    REQUIRE(jpeg);
    CHECK(jpeg->width == 30);
    CHECK(jpeg->height == 20);
    CHECK(IsNear(At(*jpeg, 15, 10), 0xC86432, 6));
}

TEST_CASE("Damaged pictures are refused, never fatal")
{
    for (const std::vector<std::byte>& whole : {PngFile(), JpegFile()})
    {
        for (std::size_t length = 0; length < whole.size(); length += 13)
        {
            const auto cut = DecodeDamaged(std::span(whole).first(length));
            // A cut file may still decode, but a refusal has to bring a message. The inner
            // parentheses are needed because doctest cannot take apart an expression with ||.
            CHECK((cut || !cut.error().empty()));
        }
        for (std::size_t at = 0; at < whole.size(); at += 13)
        {
            auto changed = whole;
            changed[at] ^= std::byte(0xff);
            const auto result = DecodeDamaged(changed);
            CHECK((result || !result.error().empty()));
        }
    }
    CHECK_FALSE(Picture::Decode(std::as_bytes(std::span("<html>Not found</html>"))));

    auto enormous = PngFile();
    // 30 becomes 2130706462, and the error must be about the size although the header's checksum
    // no longer matches either.
    enormous[16] = std::byte(0x7f); // the width's highest byte
    CHECK(Picture::Decode(enormous).error().starts_with("impossible size"));
}
