#include "engine/base/Engine.h"
#include "engine/base/Log.h"
#include "engine/base/Node.h"
#include "engine/base/Worker.h"
#include "engine/view/sound/AudioSource.h"

#include <doctest/doctest.h>

namespace
{

/// A WAV file with one channel and 8000 samples a second.
std::string Tone(double seconds)
{
    const auto count = static_cast<std::uint32_t>(seconds * 8000);
    std::string bytes;
    const auto add = [&](std::uint32_t value, int size) { bytes.append(reinterpret_cast<const char*>(&value), size); };
    bytes += "RIFF";
    add(36 + count * 2, 4);
    bytes += "WAVEfmt ";
    add(16, 4);
    add(1, 2); // plain samples
    add(1, 2); // channel
    add(8000, 4);
    add(16000, 4);
    add(2, 2);
    add(16, 2); // bits
    bytes += "data";
    add(count * 2, 4);
    for (std::uint32_t i = 0; i < count; ++i)
        add(static_cast<std::uint16_t>(std::lround(8000 * std::sin(i * 0.3))), 2);
    return bytes;
}

std::shared_ptr<AudioClip> Load(std::string bytes)
{
    std::shared_ptr<AudioClip> clip;
    const Task<> task = [](std::string bytes, std::shared_ptr<AudioClip>& clip) -> Task<>
    { clip = co_await AudioClip::Load("tone", std::move(bytes)); }(std::move(bytes), clip);
    while (!task.IsDone())
    {
        WaitForPost(1);
        RunPosted();
    }
    return clip;
}

struct Stage
{
    AudioSource& source = Node::Create("sound", Tree::Root()).Add<AudioSource>();
    const std::shared_ptr<AudioClip> tone = Load(Tone(0.5));

    ~Stage() { Engine::ShutDown(); }

    /// Whether it plays after each of some tenths of a second.
    std::string Track(int frames)
    {
        std::string playing;
        for (int i = 0; i < frames; ++i)
        {
            Engine::Step(0.1f);
            playing += source.IsPlaying() ? '*' : '.';
        }
        return playing;
    }
};

} // namespace

TEST_CASE("a source tells how long it sounds, with a sound device or without")
{
    Stage stage;
    CHECK(stage.tone->Length() == doctest::Approx(0.5));
    CHECK(!stage.source.IsPlaying());

    SUBCASE("one-shots, until the last has ended")
    {
        stage.source.PlayOneShot(stage.tone);
        CHECK(stage.source.IsPlaying());
        CHECK(stage.Track(2) == "**");
        stage.source.PlayOneShot(stage.tone, 0.5f);
        CHECK(stage.Track(6) == "****..");
    }
    SUBCASE("its own clip, paused and resumed")
    {
        stage.source.SetClip(stage.tone);
        stage.source.Play();
        CHECK(stage.Track(2) == "**");
        stage.source.Pause();
        CHECK(stage.Track(9) == ".........");
        stage.source.Resume();
        CHECK(stage.Track(4) == "**..");
    }
    SUBCASE("a loop, until another source takes over")
    {
        stage.source.SetClip(stage.tone);
        stage.source.SetLoop(true);
        stage.source.Play();
        CHECK(stage.Track(20) == std::string(20, '*'));
        AudioSource& other = stage.source.GetNode().Add<AudioSource>();
        other.SetClip(stage.tone);
        other.Play();
        CHECK(!stage.source.IsPlaying());
        CHECK(other.IsPlaying());
    }
    SUBCASE("nothing after a stop or when its node is hidden")
    {
        const auto playAll = [&]
        {
            stage.source.SetClip(stage.tone);
            stage.source.Play();
            stage.source.PlayOneShot(stage.tone);
        };
        playAll();
        stage.source.Stop();
        CHECK(!stage.source.IsPlaying());
        playAll();
        stage.source.GetNode().SetActive(false);
        CHECK(!stage.source.IsPlaying());
    }
}

TEST_CASE("a damaged sound is reported and silent")
{
    Stage stage;
    int lines = 0;
    SetLogReceiver([&](LogLevel, std::string_view) { ++lines; });
    for (const std::string& bytes : {std::string(), std::string("no sound"), std::string("RIFF____WAVEfmt ")})
    {
        const auto clip = Load(bytes);
        REQUIRE(clip);
        CHECK(clip->Length() == 0);
        stage.source.PlayOneShot(clip);
        stage.source.SetClip(clip);
        stage.source.Play();
        CHECK(!stage.source.IsPlaying());
    }
    SetLogReceiver({});
    CHECK(lines == 3);
}
