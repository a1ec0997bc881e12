/*
 * Checks for how long an audio source says that it plays, frame by frame, and what becomes of
 * damaged sounds. Tone makes the bytes of a WAV file, Load turns them into a clip through a task,
 * and SoundStage keeps a source and a clip of half a second. Its Track writes one character for
 * each frame, so a test reads like a timeline.
 */
#include "engine/base/Engine.h"
#include "engine/base/Log.h"
#include "engine/base/Node.h"
#include "engine/base/Worker.h"
#include "engine/view/sound/AudioSource.h"
#include "engine/view/sound/Wav.h"

#include <doctest/doctest.h>

namespace
{

std::string Tone(double seconds)
{
    // One channel at 8000 samples a second: half a second gives 4000 samples. The amplitude of
    // 8000 stays well within 16 bits.
    constexpr int rate = 8000;
    std::vector<std::int16_t> samples(static_cast<std::size_t>(seconds * rate));
    for (std::size_t i = 0; i < samples.size(); ++i)
        samples[i] = static_cast<std::int16_t>(std::lround(8000 * std::sin(static_cast<double>(i) * 0.3)));
    return MakeWav(samples, 1, rate);
}

std::shared_ptr<AudioClip> Load(std::string bytes)
{
    std::shared_ptr<AudioClip> clip;
    const Task<> task = [](std::string bytes, std::shared_ptr<AudioClip>& clip) -> Task<>
    { clip = co_await AudioClip::Load("tone", std::move(bytes)); }(std::move(bytes), clip);
    // No engine frame runs here, so the loop itself has to run posted work for the task to go on.
    // The task refers to the local clip, which is why this function may not return before it is
    // done.
    while (!task.IsDone())
    {
        WaitForPost(1);
        RunPosted();
    }
    return clip;
}

struct SoundStage
{
    AudioSource& source = Node::Create("sound", Tree::Root()).Add<AudioSource>();
    const std::shared_ptr<AudioClip> tone = Load(Tone(0.5));

    ~SoundStage() { Engine::ShutDown(); }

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
    SoundStage stage;
    CHECK(stage.tone->Length() == doctest::Approx(0.5));
    CHECK(!stage.source.IsPlaying());

    SUBCASE("one-shots, until the last has ended")
    {
        stage.source.PlayOneShot(stage.tone);
        CHECK(stage.source.IsPlaying());
        CHECK(stage.Track(2) == "**");
        stage.source.PlayOneShot(stage.tone, 0.5f);
        // The second one-shot starts at 0.2 s and ends at 0.7 s. Four more frames lie before that
        // end, and the frame that reaches it counts as silent. With the first alone there would be
        // two.
        CHECK(stage.Track(6) == "****..");
    }
    SUBCASE("its own clip, paused and resumed")
    {
        stage.source.SetClip(stage.tone);
        stage.source.Play();
        CHECK(stage.Track(2) == "**");
        stage.source.Pause();
        // The pause is longer than the clip, yet uses up none of it: 0.3 s are left on Resume,
        // which gives two frames of sound and silence at the third.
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
        // Starts both the clip and a one-shot, so that stopping and hiding have to silence the two
        // kinds together.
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
    SoundStage stage;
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
    // The receiver refers to the local count, which is gone before the stage shuts the engine
    // down, so it is taken off here. Three damaged sounds give three lines, so playing them adds
    // none.
    SetLogReceiver({});
    CHECK(lines == 3);
}
