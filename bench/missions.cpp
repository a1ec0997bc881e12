// What it costs to open a board of 500 missions.
// Stands on: app

#include "Measure.h"
#include "api/userdata/UserChallenge.h"
#include "engine/base/Engine.h"
#include "home/challenge/ChallengePopup.h"
#include "masterdata/MasterDataCache.h"
#include "masterdata/MasterDataFile.h"
#include "tests/journeys/run/Journey.h"
#include "tests/support/SourcePath.h"

namespace
{

/// In place of the common ones, each with three steps and a record.
void MakeMissions(int count)
{
    std::vector<std::string> missions, steps;
    for (int id = 1; id <= count; ++id)
    {
        // The period is wide so that the missions are open on whatever day this runs.
        missions.push_back(fmt::format(
            R"({{"id": {}, "challengeContentId": 2, "startAt": "2020-01-01 00:00:00", "endAt": "2099-01-01 00:00:00"}})",
            id));
        // The step's number is the last digit of its id, which keeps ids unique: mission 7 has the
        // steps 71, 72 and 73, with the values 10, 20 and 30.
        for (int step = 1; step <= 3; ++step)
            steps.push_back(
                fmt::format(R"({{"id": {}, "challengeCommonId": {}, "step": {}, "value": {}, "rewards": "4-1001-5"}})",
                            id * 10 + step, id, step, step * 10));
        // Odd missions stand at step 1 with the 10 that its row names, even ones at step 0 with
        // nothing, so the board shows both kinds.
        Store<UserChallenge>().user_challenge_achieve_common.push_back(MakeRow(
            UserChallengeAchieveModel{.challengeCommonId = id, .currentStep = id % 2, .achieveValue = 10 * (id % 2)}));
    }

    const std::map<std::string, std::vector<std::string>> made{{"/challenge/common", missions},
                                                               {"/challenge/common/detail", steps}};
    const std::string folder = SourcePath("world/tables");
    std::string content;
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
    {
        // A table's name is its path below the folder without the extension, with the slash in
        // front kept, as the keys above have it. The folder's path must therefore not end in a
        // slash.
        const std::string name = std::filesystem::path(file).replace_extension().string().substr(folder.size());
        // The walk also meets directories, and one named like a table would add that table a
        // second time. Files whose table the cache does not know are left out.
        if (file.is_regular_file() && MasterDataCache::IsExists(name))
            MasterDataFile::Append(content, name,
                                   made.contains(name)
                                       ? fmt::format(R"({{"data": [{}]}})", fmt::join(made.at(name), ","))
                                       : std::string(MasterDataCache::Find(name)));
    }
    // Only now, since the loop still copies the unchanged tables out of the old content.
    MasterDataCache::Use(std::move(content));
}

void MeasureBoard(Player& player)
{
    Engine::draw = nullptr;
    MakeMissions(500);
    // Taken after the missions are made, so that only the request and the popup count.
    const double before = ThreadMilliseconds();
    // Not waited for here: WaitFor drives the game until a mission is seen.
    ShowChallengePopup(ChallengeType::COMMON).Forget();
    player.WaitFor({"Mission"});
    fmt::print("fetching and opening 500 missions: {:.1f} ms (at most 100)\n", ThreadMilliseconds() - before);
}

} // namespace

int main()
{
    // SDL's dummy driver needs no sound device. It must be chosen before the journey starts, since
    // SDL reads the variable when it opens the audio.
    setenv("SDL_AUDIODRIVER", "dummy", true);
    Journey journey("bench-missions", {.takesPictures = false});
    return journey.Play({.start = Step::Read("start as veteran")}, MeasureBoard) ? 0 : 1;
}
