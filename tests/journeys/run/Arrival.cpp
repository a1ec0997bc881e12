/*
 * Reads a start or restart line into an Arrival and brings the game from its start up to where the
 * journey's steps begin. For a prepared player it waits for the title page, has the server make
 * the player, and writes the identity and the registered device memories into the local save. Only
 * then does it tap to log in, because the login uses what is on the device.
 */
#include "Arrival.h"

#include "Control.h"
#include "SharedTime.h"
#include "api/localsave/LocalSaveNotationVersion.h"
#include "api/localsave/LocalSavePlayerInfo.h"
#include "api/userdata/UserInfo.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Notation.h"
#include "shell/Scenes.h"
#include "shell/YarboInitialStatusManager.h"

namespace
{

// DeviceMemory objects in other files register before main, in no fixed order among files. A
// static inside a function is made at the first call, so the list is there for whichever comes
// first.
std::vector<void (*)(const Arrival&)>& Memories()
{
    static std::vector<void (*)(const Arrival&)> memories;
    return memories;
}

// Records the current versions of both terms as those the player has seen. The versions come from
// the master tables, so this can run only once they are loaded.
const DeviceMemory terms(
    [](const Arrival&)
    {
        for (const int id :
             {NotationMasterAccessor::TERM_OF_SERVICE_ANDROID, NotationMasterAccessor::PRIVATE_POLICY_ANDROID})
            LocalSaveNotationVersion::Instance().SetVersion(id, Master<NotationMasterAccessor>().GetVersion(id));
    });

void PutOnDevice(const Arrival& arrival, const Control& server)
{
    SharedTime::TellServer(); // on a slow machine its clock has run ahead, and what he gets would begin in the future
    const Control::Identity identity =
        server.MakePlayer(arrival.prepared, arrival.lines + (arrival.isGreeted ? "" : "today"));
    LocalSavePlayerInfo& record = LocalSavePlayerInfo::Instance();
    record.playerId = identity.playerId;
    record.commonKey = identity.commonKey;
    record.Save();
    for (const auto write : Memories())
        write(arrival);
}

} // namespace

DeviceMemory::DeviceMemory(void (*write)(const Arrival&))
{
    Memories().push_back(write);
}

// The words have a fixed order. In "start as NAME greeted at-title" each is taken in turn; with
// the last two exchanged, "greeted" is left over and the line is refused.
Arrival Arrival::Read(const Step& step)
{
    Arrival arrival{.logsIn = step.word == "restart"};
    std::size_t place = 0;
    // Moves on only when the word matches, so a missing optional word leaves the place for the
    // next test.
    const auto says = [&](std::string_view word) { return step.Says(place, word) && ++place; };
    if (step.word == "start" && says("fresh"))
        arrival.hasNewDevice = true;
    else if (step.word == "start" && says("as"))
    {
        arrival = {.hasNewDevice = true, .prepared = step.Word(place++)};
        arrival.isGreeted = says("greeted");
        arrival.logsIn = !says("at-title");
        for (; place < step.things.size() && step.Thing(place).isText; ++place)
            arrival.lines += step.Word(place) + "\n";
    }
    // Whatever was not taken is an error, so a misspelt word cannot pass unnoticed. This also
    // refuses words after restart.
    if (place < step.things.size())
        throw std::runtime_error(
            step.Text() + "\n  start, start fresh, start as NAME [greeted] [at-title] [\"line\" ...], or restart");
    return arrival;
}

void Arrival::WaitForTitle()
{
    const auto isReady = []
    {
        return YarboInitialStatusManager::Instance().isEnvironmentPrepared && !Scenes::IsLoaded(Scenes::START_UP) &&
               !Screen::Find({"Loading"}) && Screen::Reach({"StartArea"});
    };
    if (!Player::StepUntil(isReady))
        throw std::runtime_error("the title page does not come");
}

void Arrival::Play(Player& player) const
{
    // A plain start and "start fresh" begin with the splash, so the journey's own steps have to
    // get past the title.
    if (prepared.empty() && !logsIn)
        return;
    WaitForTitle();
    if (!prepared.empty())
        PutOnDevice(*this, player.Server());
    if (!logsIn)
        return;
    player.Do("tap StartArea");
    if (isGreeted)
        return; // the login bonuses wait for the player before my page is there
    player.Rest();
    if (!Store<UserInfo>().user)
        throw std::runtime_error("the player is not logged in");
    player.Do("wait MyPage");
}
