/*
 * Runs the music and voice controllers with loads that stay open until the test ends them, so a
 * load can end late, out of order or after its sound is no longer wanted. Load hands the
 * controller a task from a map of completions, and End sets the completion of that name with a
 * silent clip. The music case plays small scripts of steps and then measures how long sound goes
 * on. The effect case follows the volume scale of a repeated sound over time.
 */
#include "engine/view/sound/AudioSource.h"
#include "engine/view/sound/Wav.h"
#include "tests/controls/Sounds.h"

namespace
{

/// Silence of so many seconds as a WAV file.
std::string Silence(int seconds)
{
    // One channel at 8000 samples a second, so three seconds are 24000 zero samples.
    constexpr int rate = 8000;
    return MakeWav(std::vector<std::int16_t>(static_cast<std::size_t>(seconds * rate)), 1, rate);
}

/// Sounds whose loading ends when the test says so. "3" is one of three seconds.
template<class Controller>
struct Slow final : Controller
{
    // Load and End both reach an entry with [], so whichever comes first creates it. Once it is
    // set, a later Load of that name is answered without another End.
    std::map<std::string, Completion<std::shared_ptr<AudioClip>>> loads;

    void End(const std::string& name)
    {
        // The name is also the length: "3" becomes three seconds of silence. Finish returns after
        // the completion is set. Self and name are parameters so that the coroutine frame holds
        // them, not the closure.
        SoundingPage::Finish(
            [](Slow* self, std::string name) -> Task<>
            { self->loads[name].Set(co_await AudioClip::Load(name, Silence(std::stoi(name)))); }(this, name));
    }
    using Controller::GetOneShotVolumeScale;

protected:
    Task<std::shared_ptr<AudioClip>> Load(std::string name, std::string) override { return loads[name].Wait(); }
};

template<class Controller>
Slow<Controller>& Make(Node& root)
{
    auto& controller = Node::Create("sounds", root).template Add<Slow<Controller>>();
    controller.Create();
    return controller;
}

} // namespace

TEST_CASE_FIXTURE(SoundingPage, "the music that was asked for last plays")
{
    struct Case
    {
        std::string steps; // "3" asks for a track, "3!" ends its loading
        int playing;       // seconds that sound from then on
    };
    const Case cases[] = {
        {"3 3!", 3},           {"3 5 3! 5!", 5},   {"3 5 5! 3!", 5},         {"3 stop 3!", 0},
        {"3 3! stop", 0},      {"3 3! stop 3", 3}, {"3 3! wait 3", 2}, // goes on
        {"3 3! 5 3 5!", 3},                                            // 5 is no longer wanted
        {"3 3! wait 5 5!", 5}, {"3 pause 3!", 0},  {"3 pause 3! resume", 3}, {"3 3! pause 5 5!", 5},
    };
    for (const Case& test : cases)
    {
        CAPTURE(test.steps);
        auto& music = Make<SoundControllerBGM>(root);
        std::istringstream steps(test.steps);
        for (std::string step; steps >> step;)
        {
            if (step == "stop")
                music.StopCurrentBgm();
            else if (step == "pause")
                music.PauseCurrentBgm();
            else if (step == "resume")
                music.ResumeCurrentBgm();
            else if (step == "wait")
                Wait(1);
            else if (step.ends_with('!'))
                music.End(step.substr(0, 1));
            else
                music.Play(step);
        }
        // Counts in tenths of a second until silence, with a limit of 10 so that endless music
        // fails the check instead of hanging. For "3 3! wait 3" one of three seconds is over and
        // the second request does not restart the track, which leaves 2.
        double seconds = 0;
        for (; music.IsPlaying() && seconds < 10; seconds += 0.1)
            Wait(0.1);
        CHECK(std::lround(seconds) == test.playing);
        // Each script gets a controller of its own, so the old one has to go before the next is
        // made.
        music.GetNode().DestroyNow();
    }
}

TEST_CASE_FIXTURE(SoundingPage, "an effect that still sounds is repeated softly, and not at once")
{
    auto& effects = Make<SoundControllerVoice>(root);
    const auto scale = [&] { return effects.GetOneShotVolumeScale("3"); };
    effects.Play("3");
    effects.End("3");
    CHECK(scale() == 0);
    Wait(0.05);
    CHECK(scale() == 0);
    // Now 0.15 seconds after the start the scale is 0.875, and once the three seconds of the clip
    // are over it is 1 again.
    Wait(0.1);
    CHECK(scale() == doctest::Approx(0.875));
    CHECK(effects.GetOneShotVolumeScale("4") == 1);
    Wait(3);
    CHECK(scale() == 1);

    // Stop comes while "4" is still loading, so the end of that load must not start it.
    effects.Play("4");
    effects.Stop();
    effects.End("4");
    CHECK(!effects.IsPlaying()); // nobody waits for it any more
    effects.Play("4");
    CHECK(effects.IsPlaying());
}
