/*
 * Recipes for movies are packed, the stored bundles are read back, and single pixels, lengths and
 * bytes are compared with what the recipe asks for. The later cases cover series of movies, the
 * reasons given for wrong recipes, and the exact length of compressed music. Expected positions
 * follow from the keys by hand calculation, so changing a recipe means working them out again.
 */
#include "engine/view/movie/MovieFile.h"
#include "engine/view/sound/Wav.h"
#include "tests/pack/SourceFolder.h"
#include "world/pack/MediaFile.h"

#include <doctest/doctest.h>

namespace
{

// Gives the movie's own bytes. Their start is stored XORed with a key made from the name, and the
// same XOR takes it off again; without that, equal movies under two names would differ.
std::string Stored(const SourceFolder& sources, const std::string& name, const std::string& out = "out")
{
    std::string bytes = sources.Read(out + "/resource/r1/Android/" + CryptoUtil::AssetBundleNameToHash(name));
    CryptoUtil::Xor(bytes, SeekableXorStream::CaculateKey(name), AppSettings().scrambledBytes);
    return bytes;
}

/// Roughly: the encoder loses a little.
std::string ColorAt(const Picture& picture, int x, int y)
{
    // The colours are premultiplied by their alpha, which is why half red has 128 in red as well.
    // Each channel may be off by up to 23.
    const std::pair<const char*, std::array<int, 4>> colors[] = {{"clear", {0, 0, 0, 0}},
                                                                 {"black", {0, 0, 0, 255}},
                                                                 {"red", {255, 0, 0, 255}},
                                                                 {"blue", {0, 0, 255, 255}},
                                                                 {"half red", {128, 0, 0, 128}}};
    const std::span pixel(picture.At(x, y), 4);
    for (const auto& [name, color] : colors)
        if (std::ranges::equal(pixel, color, [](int a, int b) { return std::abs(a - b) < 24; }))
            return name;
    // Not a known colour: the numbers then show up in the failed check.
    return fmt::format("{}", fmt::join(pixel, " "));
}

} // namespace

TEST_CASE("a movie shows its layers where their keys put them")
{
    SourceFolder sources;
    sources.Write("assets/raw/walk_mp4.xml", R"(<movie size="200 100" length="3" rate="4" mask="true">
        <layer drawing="shapes/dot" size="40 20">
          <key time="0" move="0 0"/><key time="2" move="160 0" ease="Linear" alpha="1"/><key time="2.5" alpha="0.5"/>
        </layer>
        <group from="1" until="2.5" pivot="0 100">
          <key time="1" scale="1"/><key time="2" scale="2"/>
          <layer drawing="shapes/dot" style="blue" at="0 80" size="40 20"/>
        </group>
        <layer drawing="shapes/dot" at="300 40" size="40 20"><key time="2" move="0 0"/><key time="2.5" move="-160 0"/></layer>
        <sound tempo="60"><voice tone="bell">C5:8</voice></sound>
      </movie>)");
    REQUIRE(sources.Pack().problems.empty());

    MovieFile movie(Stored(sources, "raw/walk_mp4"), MovieAlphaPacking::LEFT_RIGHT);
    CHECK(movie.GetFacts().width == 200);
    CHECK(movie.GetFacts().seconds == doctest::Approx(3));
    // Size to seconds: 44100 samples a second with 4 bytes each, so three seconds are about
    // 529,200 bytes. The 3 percent leave room for the encoder's blocks.
    CHECK(movie.ReadSound().size() / (44100 * 4.0) == doctest::Approx(3).epsilon(0.03));
    const struct
    {
        const char* what;
        // At 4 frames a second all these times fall on a frame: 2.75 is frame 11, the last of
        // twelve.
        double time;
        // At time 1 the first dot has moved half of 160, so it covers 80 to 120 and its middle is
        // 100, 10. The blue one covers 0 to 40 by 80 to 100; doubled around 0, 100 it reaches to
        // 80 by 60, which takes in 70, 70. The last dot starts at 300, beyond the edge, and ends
        // with its middle at 160, 50. A group shows from its first moment on but no longer at its
        // "until".
        int x, y;
        std::string color;
    } cases[] = {
        {"at its start", 0, 20, 10, "red"},
        {"nothing beside it", 0, 100, 10, "clear"},
        {"half way", 1, 100, 10, "red"},
        {"leaving nothing behind", 1, 20, 10, "clear"},
        {"faded", 2.75, 180, 10, "half red"},
        {"not before its time", 0.75, 20, 90, "clear"},
        {"from its time on", 1, 20, 90, "blue"},
        {"grown around the pivot", 2, 70, 70, "blue"},
        {"not after its time", 2.5, 20, 90, "clear"},
        {"come in from outside", 2.5, 160, 50, "red"},
    };
    for (const auto& one : cases)
    {
        CAPTURE(one.what);
        CHECK(ColorAt(movie.Read(movie.GetFacts().FrameAt(one.time)), one.x, one.y) == one.color);
    }
}

TEST_CASE("a series makes a movie for every row and word, always of the same bytes, and anew when a drawing changes")
{
    SourceFolder sources;
    sources.Write("assets/series/movies.xml", R"(<series>
        <movie name="raw/{id}/l/{it}_mp4 raw/{id}/s/{it}_mp4" each="/member" and="a b" size="128 64" resolution="0.5" length="1">
          <layer drawing="shapes/dot" size="64 32"/>
          <sound><voice tone="bell">C5</voice></sound>
        </movie></series>)");
    // One member row, two words and two names for each make four bundles.
    REQUIRE(sources.Pack().made == 4);
    const std::string first = Stored(sources, "raw/101/l/a_mp4");
    CHECK(Stored(sources, "raw/101/s/b_mp4") == first);
    const Picture picture = MovieFile(first, MovieAlphaPacking::NONE).Read(14);
    // A resolution of 0.5 halves 128 by 64. The layer then covers 32 by 16 pixels, so 24, 8 lies
    // on the dot and 40, 24 beside it, which is black because this movie has no mask.
    CHECK(picture.width == 64);
    CHECK(ColorAt(picture, 24, 8) == "red");
    CHECK(ColorAt(picture, 40, 24) == "black");

    sources.Pack("elsewhere");
    CHECK(Stored(sources, "raw/101/l/a_mp4", "elsewhere") == first);
    // Packing into another folder must not make the first one look out of date.
    CHECK(sources.Pack().made == 0);
    sources.Write("assets/drawings/shapes/dot.svg",
                  R"(<svg xmlns="http://www.w3.org/2000/svg" width="2" height="1"/>)");
    // The recipe is unchanged; the drawing it uses is enough to make all four anew.
    CHECK(sources.Pack().made == 4);
}

TEST_CASE("a wrong movie is refused with the reason")
{
    const std::pair<const char*, const char*> cases[] = {
        {R"(<movie length="1"/>)", "needs a size"},
        {R"(<movie size="64 64"/>)", "needs a length"},
        {R"(<movie size="64 64" length="1"><layer drawing="none"/></movie>)", "no drawing none"},
        {R"(<movie size="64 64" length="1"><lair/></movie>)", "no <lair>"},
        {R"(<movie size="64 64" length="1"><key time="0" at="1 2"/></movie>)", "none of move"},
        {R"(<movie size="64 64" length="1"><key ease="Wild"/></movie>)", "ease=\"Wild\""},
        {R"(<movie size="64 64" length="1"><key time="1" alpha="0"/><key time="0" alpha="1"/></movie>)", "lies before"},
    };
    for (const auto& [recipe, reason] : cases)
    {
        // A new folder for each recipe, so that only this one can cause the problem.
        SourceFolder sources;
        sources.Write("assets/raw/wrong_mp4.xml", recipe);
        const std::string problems = fmt::format("{}", fmt::join(sources.Pack().problems, "\n"));
        CAPTURE(problems);
        CHECK(problems.starts_with("assets/raw/wrong_mp4.xml"));
        CHECK(problems.contains(reason));
    }
}

TEST_CASE("compressed music keeps its length, so that it loops in time")
{
    // An odd number, so that it cannot be a whole number of the encoder's blocks and the exact end
    // has to be written down.
    const std::vector<std::int16_t> samples(50'001, 1000);
    const std::string wav = MakeWav(samples, 1, 32000);
    const std::string sound = pack::CompressSound(wav);
    // An Ogg stream carries a serial number, which must not vary between runs if equal sources are
    // to give equal bytes.
    CHECK(sound == pack::CompressSound(wav));

    constexpr std::size_t positionAt = 6; // in the head of a page: how many samples there are up to its end
    std::int64_t position = 0;
    // Copied rather than cast, since the position in the page need not be aligned. The last page
    // holds the total; rounding it up to a whole block would add a gap to each loop.
    std::memcpy(&position, sound.data() + sound.rfind("OggS") + positionAt, sizeof position);
    CHECK(position == std::ssize(samples));
}
