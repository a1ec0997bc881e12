/*
 * Divides a journey's steps into sittings, one for each start or restart, and plays each against
 * the game in a process of its own. The constructor prepares the folder and, unless settings are
 * given, a server with a fixed seed. Play renews the device if the arrival asks for it and then
 * runs PlayHere, which starts the game, plays the steps and gathers the findings of the watch.
 * Data folder and server outlive a sitting, which is how a restart finds the player again.
 */
#include "Journey.h"

#include "Downloads.h"
#include "OwnProcess.h"
#include "SharedTime.h"
#include "Verb.h"
#include "Watch.h"
#include "app/Game.h"
#include "engine/base/Engine.h"
#include "engine/base/Random.h"
#include "engine/view/asset/AssetBundle.h"
#include "shell/services/EventLog.h"
#include "shell/services/PhoneServices.h"

namespace fs = std::filesystem;

namespace
{

// Seeds both the server and the game's own chance, so that a journey can be repeated.
constexpr int firstSeed = 1;

struct LoggedBrowser final : BrowserService
{
    void Open(const std::string& url) override { EventLog::Write("browser", url); }
};

/// A server takes long to make its key, so all journeys use the one that was made first.
void CopyKey(const fs::path& from, const fs::path& to)
{
    // A source that is not there yet and a target that already exists are both expected, so the
    // error is dropped.
    std::error_code missingOrThere;
    fs::create_directories(to.parent_path());
    fs::create_hard_link(from, to, missingOrThere);
}

} // namespace

std::vector<Sitting> Sitting::Divide(const std::vector<Step>& steps)
{
    std::vector<Sitting> sittings;
    std::vector<Step> before;
    for (const Step& step : steps)
    {
        if (step.word == "start" || step.word == "restart")
        {
            // Called only for its exception: a wrong line is reported before anything is played.
            Arrival::Read(step);
            // Only the first sitting can have steps from before its start; later steps belong to
            // the sitting they follow. The exchange leaves the list empty for the next one.
            sittings.push_back({.before = std::exchange(before, {}), .start = step});
            continue;
        }
        // An unknown verb also stops the journey here and not halfway through, with the step's
        // text added to the message.
        try
        {
            Verb::Of(step.word);
        }
        catch (const std::exception& error)
        {
            throw std::runtime_error(step.Text() + "\n  " + error.what());
        }
        (sittings.empty() ? before : sittings.back().steps).push_back(step);
    }
    if (sittings.empty())
        throw std::runtime_error("the journey has no start");
    return sittings;
}

Journey::Journey(const std::string& name, Options options)
    : _options(std::move(options)), _folder(_options.out + "/" + name), _dataFolder(_folder + "/data")
{
    fs::create_directories(_folder);
    // Pictures of an earlier run stay when this run takes none, except the one named "failed",
    // which would be out of date.
    for (const auto& entry : fs::directory_iterator(_folder))
        if (_options.takesPictures || entry.path().extension() != ".png" || entry.path().stem() == "failed")
            fs::remove_all(entry);
    if (!_options.after.empty())
        for (const char* side : {"/data", "/server"})
            fs::copy(_options.after + side, _folder + side, fs::copy_options::recursive);
    fs::create_directories(_dataFolder);
    // Given settings lead to some other server, so neither _server nor _control is made, and the
    // code below has to test for them.
    if (!_options.settings.empty())
        return;

    const std::string key = _folder + "/server/key.pem";
    const std::string sharedKey = _options.out + "/key.pem";
    // On the very first run there is no shared key and nothing happens. The server makes its own,
    // and the second call shares it. Later the first call provides the key and the second changes
    // nothing.
    CopyKey(sharedKey, key);
    _server.emplace(fs::read_symlink("/proc/self/exe").parent_path() / "server", fs::absolute(_options.content),
                    _folder + "/server");
    CopyKey(key, sharedKey);
    _options.settings = _server->GameSettings();
    _control.emplace(_server->Address());
    // A journey that goes on after another one keeps the time at which that one stopped.
    if (_options.after.empty())
        _control->SetNow(_control->Beginning()); // whatever hour it is for who runs it
    _control->Seed(firstSeed);
}

bool Journey::RenewDevice(const Arrival& arrival)
{
    fs::remove_all(_dataFolder);
    fs::create_directories(_dataFolder);
    if (arrival.prepared.empty() || !_control)
        return true;
    // Waiting for the lock and downloading can take minutes in which the server's clock may move.
    // The time is taken before both and put back after them.
    const DateTime now = _control->Now();
    Downloads downloads(_options.content);
    if (!downloads.Update(_options.settings))
        return false;
    downloads.CopyTo(_dataFolder);
    _control->SetNow(now);
    return true;
}

bool Journey::Play(const Sitting& sitting, const std::function<void(Player&)>& instead)
{
    if (const Arrival arrival = Arrival::Read(sitting.start); arrival.hasNewDevice && !RenewDevice(arrival))
        return false;
    // Collected over all sittings, since a text typed in one may still turn up in a later one.
    for (const Step& step : sitting.steps)
        if (step.word == "type" && !step.things.empty())
            _typed += step.Word(0);
    const bool isGood = InOwnProcess([&] { PlayHere(sitting, instead); });
    // The server is asked after the game has ended, so trouble from the last steps counts as well.
    return (!_server || _server->IsWell()) && isGood;
}

void Journey::PlayHere(const Sitting& sitting, const std::function<void(Player&)>& instead)
{
    Watch watch(_folder + "/log.txt", _server ? _server->LogFile() : "");
    watch.Typed(_typed);
    Random::Seed(firstSeed);
    AssetBundle::decodesLate = !_options.takesPictures;
    BrowserService::current = std::make_unique<LoggedBrowser>();
    if (_control)
    {
        // Requests of earlier sittings and of the preparation must not count for this one.
        _control->ForgetRequests();
        SharedTime::Begin(*_control);
    }

    std::string failure;
    // The inner block ends the game while the watch still lives, so what happens during the
    // shutdown gets into the report too.
    bool isAtEnd = false;
    {
        const auto game =
            Game::Start({.settings = _options.settings, .dataFolder = _dataFolder, .offscreen = !_options.hasWindow});
        if (!game)
            throw std::runtime_error(game.error());
        if (!_options.hasWindow)
            Engine::draw = nullptr; // nobody looks, except at the pictures
        Player player((*game)->GetStage(), watch,
                      {.folder = _folder,
                       .dataFolder = _dataFolder,
                       .content = _options.content,
                       .takesPictures = _options.takesPictures,
                       .server = _control ? &*_control : nullptr});
        try
        {
            player.Play(sitting.before);
            player.Play(sitting.start, [&] { Arrival::Read(sitting.start).Play(player); });
            instead ? instead(player) : player.Play(sitting.steps);
            // Set before the last look, so a failure in what follows still counts as having
            // reached the end.
            isAtEnd = true;
            watch.Look(true);
            if (watch.HasFindings())
                failure = player.Describe();
            if (_control)
                SharedTime::TellServer();
        }
        catch (const std::exception& error)
        {
            failure = error.what();
        }
        // The destructors of player and game run right after this, and what they cause is noted
        // under this place.
        watch.At("when the game ends");
    }
    // The report stands before the step's own failure, and either one is enough to fail the
    // sitting.
    failure = watch.Report(isAtEnd) + failure;
    if (!failure.empty())
        throw std::runtime_error(failure + "  log: " + _folder + "/log.txt");
}
