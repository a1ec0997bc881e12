/*
 * Plays every sitting once in peace and records the player's holdings after each answer of the
 * server. It then plays the sitting again for each chosen moment, lets the game end itself with
 * SIGKILL there, starts it anew on the same folder and compares the holdings with the record. The
 * game runs in processes of its own, so the record and the last words travel through JSON files.
 * Sittings must go in order, as each begins with the folder that the peaceful run before it has
 * left.
 */
#include "Kills.h"

#include "Notes.h"
#include "OwnProcess.h"
#include "api/client/HttpManager.h"
#include "api/localsave/LocalSavePlayerInfo.h"
#include "api/userdata/UserInfo.h"
#include "engine/base/Random.h"
#include "masterdata/Constant.h"

#include <csignal>
#include <iostream>
#include <thread>

namespace fs = std::filesystem;

namespace
{

/// What the player has had in a sitting, in that order.
struct History : Record
{
    struct State : Record
    {
        Control::Holdings holdings;
        FIELDS(Record, holdings)
    };
    std::vector<State> states;
    FIELDS(Record, states)
};

// Written just before the kill, so the file also proves that the kill was reached. The id is empty
// when the device had no player yet.
struct LastWords : Record
{
    std::string playerId;
    FIELDS(Record, playerId)
};

// With awaitsAnswer the frames are ignored. Otherwise frames 40 and delay 1500 mean the fortieth
// frame counted from the start of that step, which may fall in a later step, and 1.5 ms more.
struct Moment
{
    std::size_t sitting;
    std::size_t step;
    bool awaitsAnswer;               // the next one from that step on
    int frames;                      // or so many
    std::chrono::microseconds delay; // and then a little longer, so that it strikes within a frame or a write
};

// Draws from one flat list of steps, so a sitting with twice the steps gets about twice the kills.
// The draws come in a fixed order, and the same seed gives the same moments; a higher count only
// adds more at the end.
std::vector<Moment> ChooseMoments(const std::vector<Sitting>& sittings, const KillOptions& kills)
{
    std::vector<std::pair<std::size_t, std::size_t>> steps;
    for (std::size_t sitting = 0; sitting < sittings.size(); ++sitting)
        for (std::size_t step = 0; step < sittings[sitting].steps.size(); ++step)
            steps.emplace_back(sitting, step);

    RandomGenerator chance(kills.seed);
    std::vector<Moment> moments;
    for (int i = 0; i < kills.count && !steps.empty(); ++i)
    {
        const auto [sitting, step] = steps[chance.Int(0, std::ssize(steps))];
        moments.push_back(
            {sitting, step, i % 2 == 0, chance.Int(1, 120), std::chrono::microseconds(chance.Int(0, 3000))});
    }
    return moments;
}

/// For the rest of the process: before the game gets to see it.
void OnEachAnswer(std::function<void()> hear)
{
    // The capture takes the present transport before the new one replaces it, so calls of this
    // function nest. The closure is passed by value as self because the coroutine still needs its
    // captures after the wait.
    HttpManager::transport = [send = HttpManager::transport, hear](this auto self, HttpRequest request,
                                                                   CancelToken token) -> Task<HttpResponse>
    {
        HttpResponse response = co_await send(std::move(request), std::move(token));
        hear();
        co_return response;
    };
}

// The first look comes before any answer, since a kill may strike that early. The record is shared
// because the transport keeps its copy of the lambda after this function has returned.
void PlayInPeace(Player& player, const Sitting& sitting, const std::string& notes)
{
    const auto history = std::make_shared<History>();
    const auto look = [history, &server = player.Server()]
    { history->states.emplace_back().holdings = server.HoldingsOf(""); };
    look();
    OnEachAnswer(look);
    player.Play(sitting.steps);
    WriteNotes(notes, *history);
}

// Does not return once the strike has begun: the delay runs in a second thread while the game goes
// on, and the signal ends the whole process. The last words have to be on disk before that thread
// starts, as nothing can be written after SIGKILL.
void PlayToDeath(Player& player, const Sitting& sitting, const Moment& moment, const std::string& notes)
{
    std::thread killer;
    const auto strike = [&]
    {
        if (killer.joinable())
            return;
        LastWords words;
        words.playerId = LocalSavePlayerInfo::Instance().playerId;
        WriteNotes(notes, words);
        killer = std::thread(
            [&]
            {
                std::this_thread::sleep_for(moment.delay);
                std::raise(SIGKILL);
            });
    };
    int frames = 0;
    for (std::size_t i = 0; i < sitting.steps.size(); ++i)
    {
        if (i >= moment.step && sitting.steps[i].word == "clock")
            break; // another day has other goods
        // Set before the step is played, so its own first answer or frame counts already.
        if (i == moment.step && moment.awaitsAnswer)
            OnEachAnswer(strike);
        else if (i == moment.step)
            player.afterFrame = [&] { ++frames == moment.frames ? strike() : void(); };
        player.Play({sitting.steps[i]});
    }
    // For a sitting that ends, or meets a clock step, before the awaited answer or frame has come.
    // After an earlier strike it does nothing.
    strike();
    killer.join();
}

// Checks the holdings twice, and the second search begins where the first one ended. With a
// history of A, B, C and B found at the kill, B or C may follow the next start, but A throws
// because something would have been lost.
void ComeBack(Player& player, const History& history, const LastWords& words)
{
    const auto later = [&](auto from, const char* when)
    {
        const Control::Holdings holdings = player.Server().HoldingsOf("");
        const auto found = std::ranges::find(from, history.states.end(), holdings, &History::State::holdings);
        if (found == history.states.end())
            throw std::runtime_error(fmt::format("{} the player has what he never has in peace", when));
        return found;
    };
    // Has to come before the title is tapped, or what the login brings would be taken for the
    // state at the kill.
    const auto atKill = later(history.states.begin(), "at the kill");

    Arrival::WaitForTitle();
    player.Do("tap StartArea");
    player.StepFor(10); // no rest: a login bonus holds the change of page up
    // Only a player who is through the tutorial has to arrive at MyPage. For others it is enough
    // that the title is gone and no error popup shows.
    if (const auto& user = Store<UserInfo>().user; user && user->tutorial >= Constant::TUTORIAL_COMPLETE_FLAG())
        player.Do("onward Love in MyPage");
    else if (Screen::Reach({"StartArea"}) || Screen::Find({"SimpleErrorPopup"}))
        throw std::runtime_error("the game does not get past its title");

    if (!words.playerId.empty() && LocalSavePlayerInfo::Instance().playerId != words.playerId)
        throw std::runtime_error("the device has lost its player");
    later(atKill, "after the next start");
}

bool Survives(const std::string& name, const Sitting& sitting, const Moment& moment, const History& history,
              const Journey::Options& options)
{
    Journey journey(name, options);
    const std::string notes = journey.Folder() + "/last-words.json";
    journey.Play(sitting, [&](Player& player) { PlayToDeath(player, sitting, moment, notes); });
    // The result of the first Play says nothing, since a killed process counts as failed there.
    // Only the file tells a kill from a step that failed earlier.
    if (!fs::exists(notes))
        return false; // it has failed before its time
    const Step start = Step::Read("start");
    const auto words = ReadNotes<LastWords>(notes);
    return journey.Play({.start = start},
                        [&](Player& player) { player.Play(start, [&] { ComeBack(player, history, words); }); });
}

} // namespace

bool Kill(const std::string& script, const KillOptions& kills, Journey::Options options)
{
    options.out += "/kill";
    options.takesPictures = false;
    fs::remove_all(options.out);
    const std::vector<Sitting> sittings = Sitting::Divide(ReadScript(script));
    const std::vector<Moment> all = ChooseMoments(sittings, kills);

    int failed = 0;
    // Sitting by sitting, each from what the one before has left, so that no kill has to play the days before it.
    for (std::size_t i = 0; i < sittings.size(); ++i)
    {
        const Sitting& sitting = sittings[i];
        const std::string peaceful = fmt::format("start-{}", i + 1);
        const std::string notes = options.out + "/history.json";
        // Without this history there is nothing to compare with, so a failure here ends the whole
        // run. The journey is a temporary, and its server has stopped before a later sitting
        // begins from the folder.
        if (!Journey(peaceful, options).Play(sitting, [&](Player& player) { PlayInPeace(player, sitting, notes); }))
            return false;
        const auto history = ReadNotes<History>(notes);

        std::vector<Moment> moments;
        std::ranges::copy_if(all, std::back_inserter(moments), [&](const Moment& one) { return one.sitting == i; });
        std::vector<std::string> titles;
        for (const Moment& moment : moments)
            titles.push_back(fmt::format("{}-kill-{}, {} after {}", peaceful, titles.size(),
                                         moment.awaitsAnswer ? "an answer" : fmt::format("{} frames", moment.frames),
                                         sitting.steps[moment.step].Text()));
        // The titles and the folder names count the same k, so a reported title leads to its
        // folder. Only folders of failed kills are kept.
        failed += RunAll(titles, kills.jobs, options.out,
                         [&](std::size_t k)
                         {
                             const std::string name = fmt::format("{}-kill-{}", peaceful, k);
                             const bool isGood = Survives(name, sitting, moments[k], history, options);
                             if (isGood)
                                 fs::remove_all(options.out + "/" + name);
                             return isGood;
                         });
        // The first sitting begins from the caller's folder, which must stay. Later ones begin
        // from a peaceful folder made here, needed until their kills are done: start-1 goes after
        // the kills of the second sitting.
        if (i > 0)
            fs::remove_all(options.after);
        options.after = options.out + "/" + peaceful;
    }
    std::cout << fmt::format("kill: {} moments with seed {}, {} failed\n", all.size(), kills.seed, failed);
    return failed == 0;
}
