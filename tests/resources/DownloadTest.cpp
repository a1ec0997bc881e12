/*
 * Drives the downloader against a local server that can be told to fail, stall or cut its answers.
 * Downloads run as tasks that advance only while the game is stepped, so a test starts some, steps
 * until a certain state is reached, interferes and steps on. Reports records the states and errors
 * that the player would be told of, and its order of entries is the main thing checked. Faults
 * stop the downloader in an error state until Retry or CancelDownload. Its state is global, so the
 * tests also check that the counts return to zero.
 */
#include "core/corelib/CryptoUtil.h"
#include "core/corelib/FileUtil.h"
#include "engine/base/Engine.h"
#include "tests/support/GameServer.h"

#include <doctest/doctest.h>
#include <fstream>
#include <random>
#include <unistd.h>

namespace
{
using States = std::vector<std::string>;

// Starts a forced download. Without isNotifyDownload the files are fetched unseen: they are
// neither counted nor announced with a start. The token ends this one wait, not necessarily the
// transfer.
Task<> Download(std::vector<std::string> names, bool isNotifyDownload = true, CancelToken ct = {})
{
    return ResourceManager::DownloadAsset(std::move(names),
                                          {.force = true, .isNotify = isNotifyDownload, .ct = std::move(ct)});
}

// True while a failed transfer keeps the downloader waiting for a Retry or a cancel.
bool IsWaitingForTheFaults()
{
    return AssetBundleDownloader::GetRunningStatus() == AssetBundleDownloader::RunningStatus::ERROR;
}
} // namespace

TEST_CASE("a batch is counted, and complete for one frame before the counts begin anew")
{
    GameServer server;
    std::vector<std::string> names;
    for (int i = 0; i < 300; ++i)
    {
        names.push_back("misc/" + std::to_string(i));
        server.AddText(names.back(), std::string(static_cast<std::size_t>(i), 'x'));
    }
    server.Publish();
    // The first name is asked for twice, to show that a file is fetched once however often it is
    // listed.
    names.push_back(names.front());

    const auto cost = GameServer::Finish(ResourceManager::GetDownloadInfoAsync(names));
    // Must exist before the download begins, or the start would go unrecorded.
    const Reports reports;
    bool wasComplete = false;
    const Task<> download = Download(names);
    GameServer::StepUntil(
        [&]
        {
            const auto info = ResourceManager::GetAssetBundleDownloadProcessInfo();
            CHECK(info.downloadedSize <= info.totalSize);
            // The full count is visible only briefly before it falls back to zero, so it is looked
            // for in every frame and remembered.
            wasComplete = wasComplete || (info.totalCount == 300 && info.downloadedCount == 300 &&
                                          info.totalSize == info.downloadedSize);
            return download.IsDone();
        });
    CHECK(wasComplete);
    CHECK(cost.totalCount == 301); // the doubled name counts twice in the question, and is fetched once
    CHECK(reports.states == States{"start", "end"});
    CHECK(ResourceManager::IsDownloadFinished());
    CHECK(ResourceManager::GetAssetBundleDownloadProcessInfo().totalCount == 0);
    CHECK(server.Requests(names.front()) == 1);
    CHECK(GameServer::Finish(ResourceManager::GetDownloadInfoAsync(names)).totalCount == 0);
}

TEST_CASE("a batch is over when its own files are there, whatever is still on its way unseen")
{
    GameServer server;
    server.AddText("misc/a", "a");
    server.AddText("misc/unseen", "b");
    server.Publish();
    // The stall far outlasts the test, so this transfer is still under way when the other batch
    // ends.
    server.Fail("misc/unseen", R"("stall":60)");
    const Reports reports;
    const Task<> unseen = Download({"misc/unseen"}, false);
    GameServer::Finish(Download({"misc/a"}));
    CHECK(reports.states == States{"start", "end"});
    // A download screen that opens now would take a full count for its own.
    CHECK(ResourceManager::GetAssetBundleDownloadProcessInfo().totalCount == 0);
    CHECK(!unseen.IsDone());
}

TEST_CASE("whatever goes wrong with a transfer is reported once, leaves nothing half written and can be tried again")
{
    GameServer server;
    std::string numbers;
    for (int i = 0; i < 2000; ++i)
        numbers += std::to_string(i * i);
    server.AddText("misc/a", numbers);
    server.AddText("misc/b", "b");
    server.Publish();
    const std::string path = server.DevicePath("misc/a");
    const std::string folder = std::filesystem::path(path).parent_path();
    // Returns the function that sets the fault later, when its case runs. The text is captured by
    // value because the parameter is gone by then; the server outlives all cases.
    const auto fail = [&](const char* how) { return [&server, how] { server.Fail("misc/a", how); }; };

    struct Case
    {
        std::string name;
        std::function<void()> spoil;
        // Stays empty where the fault strikes one request and the retry gets through by itself.
        // The refusal is set with times 0 and has to be cleared.
        std::function<void()> mend = [] {};
    };
    const Case cases[] = {
        {"not found", fail(R"("status":404)")},
        {"server error", fail(R"("status":500)")},
        {"refused", fail(R"("refuse":true,"times":0)"), [&] { server.ClearFaults(); }},
        {"cut", fail(R"("cut":500)")},
        {"never answered",
         [&]
         {
             // The second value drops from 20 to 1 so that the silence is soon taken for a
             // failure; mending puts the 20 back for the cases that follow.
             ResourceManager::SetUp(8, 1);
             server.Fail("misc/a", R"("stall":60)");
         },
         [] { ResourceManager::SetUp(8, 20); }},
        {"of the wrong size", fail(R"("status":206)")},
        {"no room for it", [&] { std::ofstream(folder) << "a file where the folder should be"; },
         [&] { std::filesystem::remove(folder); }},
    };
    for (const Case& one : cases)
    {
        CAPTURE(one.name);
        // Each case needs misc/a to be missing. The records are updated after the removal, so that
        // they do not still list the file from the case before.
        std::filesystem::remove_all(folder);
        GameServer::Finish(ResourceManager::UpdateVersionDataAndRemoveUnused());
        one.spoil();
        const Reports reports;
        const Task<> first = Download({"misc/a"});
        // Waits for the start so that the second download joins a transfer already under way. It
        // shares the failing file, yet there must be one error, not one for each waiting task.
        GameServer::StepUntil([&] { return !reports.states.empty(); });
        const Task<> second = Download({"misc/a", "misc/b"}, false);
        GameServer::StepUntil(IsWaitingForTheFaults);
        // A few more frames give a second report of the same error the time to show up.
        for (int i = 0; i < 5; ++i)
            Engine::Step(1 / 60.f);
        CHECK(!first.IsDone());
        CHECK(!std::filesystem::exists(path));
        CHECK(reports.errors == States{"download error"});

        one.mend();
        ResourceManager::Retry();
        GameServer::Finish(first);
        GameServer::Finish(second);
        CHECK(reports.states == States{"start", "error", "retry", "end"});
        CHECK(ResourceManager::IsFileDownloaded("misc/a"));
        // Unfinished bytes are kept in this folder, so after success nothing may remain in it.
        CHECK(std::filesystem::is_empty(VyxFilePath::GetLocalAssetBundleDir() + "/receiving"));
    }
}

TEST_CASE("a retry begins hanging transfers anew without a new error")
{
    GameServer server;
    server.AddText("misc/broken", "a");
    server.AddText("misc/hanging", "b");
    server.Publish();
    server.Fail("misc/broken", R"("status":500)");
    server.Fail("misc/hanging", R"("stall":60)");
    const Reports reports;

    const Task<> download = Download({"misc/broken", "misc/hanging"});
    // Both conditions are needed: the error of one file may come before the other has even been
    // asked for, and then nothing would be hanging yet.
    GameServer::StepUntil([&] { return IsWaitingForTheFaults() && server.Requests("misc/hanging") > 0; });
    server.ClearFaults();
    ResourceManager::Retry();
    GameServer::Finish(download);
    CHECK(reports.states == States{"start", "error", "retry", "end"});
}

TEST_CASE("a retry that the player is told of has one end, also for files that were fetched unseen")
{
    GameServer server;
    for (const char* name : {"misc/wanted", "misc/beside it", "misc/left", "misc/beside that"})
        server.AddText(name, "text");
    server.Publish();
    // Fetches two files unseen, one that hangs and one that breaks, and returns what was reported.
    // With isLeft the page that wanted the broken file is gone before the retry. Each call needs
    // names of its own, as those of the first call are already downloaded.
    const auto retry = [&](const std::string& broken, const std::string& other, bool isLeft)
    {
        server.Fail(broken, R"("status":500)");
        server.Fail(other, R"("stall":60)");
        const Reports reports;
        CancelSource page;
        const Task<> second = Download({other}, false);
        // The hanging transfer must be running before the broken one stops the downloader.
        GameServer::StepUntil([&] { return server.Requests(other) > 0; });
        const Task<> first = Download({broken}, false, page.Token());
        GameServer::StepUntil(IsWaitingForTheFaults);
        if (isLeft)
            page.Cancel();
        server.ClearFaults();
        ResourceManager::Retry();
        // Looks at IsDone instead of calling Finish, which would throw for the download whose page
        // was cancelled.
        GameServer::StepUntil([&] { return first.IsDone() && second.IsDone(); });
        return reports.states;
    };
    // No start is expected because both were unseen; the error makes them visible, and from then
    // on the retry needs its end.
    CHECK(retry("misc/wanted", "misc/beside it", false) == States{"error", "retry", "end"});
    CHECK(retry("misc/left", "misc/beside that", true) == States{"error", "retry", "end"});
}

TEST_CASE("a cancelled download ends at once and leaves no trace")
{
    GameServer server;
    server.AddText("misc/a", "a");
    server.AddText("misc/b", "b");
    server.Publish();
    // Stands outside the loop, so the states at the end cover both rounds and the last download.
    const Reports reports;
    const auto isReceiving = []
    { return !std::filesystem::is_empty(VyxFilePath::GetLocalAssetBundleDir() + "/receiving"); };
    for (const bool isFailed : {false, true})
    {
        CAPTURE(isFailed);
        server.Fail("misc/a", isFailed ? R"("cut":150)" : R"("stall":60)");
        server.Fail("misc/b", R"("stall":60)");
        const Task<> download = Download({"misc/a", "misc/b"});
        GameServer::StepUntil([&] { return server.Requests("misc/a") > 0; });
        if (isFailed)
            GameServer::StepUntil(IsWaitingForTheFaults);
        else
        {
            // The bytes arrive while the game stands still.
            server.ClearFaults();
            for (int tries = 0; tries < 10'000 && !isReceiving(); ++tries)
                usleep(1000);
            REQUIRE(isReceiving());
        }
        ResourceManager::CancelDownload();
        CHECK_THROWS_AS(GameServer::Finish(download), Cancelled);
        // The cancel ends the task at once, but the partial files may take some more frames to
        // disappear.
        GameServer::StepUntil([&] { return !isReceiving(); });
        CHECK(!std::filesystem::exists(server.DevicePath("misc/a")));
        CHECK(ResourceManager::IsDownloadFinished());
        CHECK(ResourceManager::GetAssetBundleDownloadProcessInfo().totalCount == 0);
    }
    GameServer::Finish(Download({"misc/a"}));
    CHECK(ResourceManager::IsFileDownloaded("misc/a"));
    // The first round gives start and cancel, the second start, error and cancel, and the download
    // after the loop start and end.
    CHECK(reports.states == States{"start", "cancel", "start", "error", "cancel", "start", "end"});
}

TEST_CASE("a transfer that a new catalog has overtaken ends without an error")
{
    GameServer server;
    server.AddText("misc/a", "an old text");
    server.Publish();
    server.Fail("misc/a", R"("stall":60)");
    const Reports reports;
    const Task<> download = Download({"misc/a"});
    GameServer::StepUntil([&] { return server.Requests("misc/a") > 0; });
    // The order matters: the catalog changes while the old transfer hangs, and only then is the
    // answer let through. It belongs to a version that is no longer wanted, so the task ends as
    // cancelled and not as failed.
    server.AddText("misc/a", "a new text");
    server.PublishCatalog();
    GameServer::UpdateDownloads();
    server.ClearFaults();
    CHECK_THROWS_AS(GameServer::Finish(download), Cancelled);
    CHECK(reports.states == States{"start", "end"});
    CHECK(reports.errors.empty());

    // A new request fetches the new text, which shows that the overtaken transfer left nothing in
    // its way.
    GameServer::Finish(Download({"misc/a"}));
    CHECK(ResourceManager::IsFileDownloaded("misc/a"));
}

TEST_CASE("a transfer goes on while anybody waits for it")
{
    GameServer server;
    server.AddText("misc/a", "a");
    server.Publish();
    server.Fail("misc/a", R"("stall":60)");
    const Reports reports;

    CancelSource owner;
    CancelSource joined;
    const Task<> first = Download({"misc/a"}, false, owner.Token());
    const Task<> second = Download({"misc/a"}, true, joined.Token());
    // Only the second one wants it counted.
    GameServer::StepUntil([] { return ResourceManager::GetAssetBundleDownloadProcessInfo().totalCount == 1; });
    owner.Cancel();
    CHECK_THROWS_AS(GameServer::Finish(first), Cancelled);
    // The task that began the transfer has ended, but the transfer itself goes on for the second
    // one.
    CHECK(!ResourceManager::IsDownloadFinished());

    joined.Cancel();
    CHECK_THROWS_AS(GameServer::Finish(second), Cancelled);
    CHECK(ResourceManager::IsDownloadFinished());
    // Giving up through a token closes the batch with an end; the cancel state belongs to
    // CancelDownload.
    CHECK(reports.states == States{"start", "end"});
}

TEST_CASE("an unknown bundle stops a plain list, and is passed over in a list with dependencies")
{
    GameServer server;
    server.AddText("misc/a", "a");
    server.AddText("misc/b", "b");
    // The two manifests name different dependencies for misc/a. As misc/old is not on the server,
    // the arrival of misc/b shows that the newer manifest was followed.
    server.packageManifest = "misc/a\tmisc/old\n"; // of an older version
    server.manifest = "misc/a\tmisc/b\n";
    server.Publish();
    const Reports reports;

    CHECK_THROWS_AS(GameServer::Finish(Download({"misc/a", "misc/unknown"})), AssetBundleHashException);
    CHECK(reports.errors.size() == 1);
    // The unknown name is noticed before anything is fetched, so the valid bundle beside it is not
    // downloaded either.
    CHECK(!ResourceManager::IsFileDownloaded("misc/a"));

    GameServer::Finish(ResourceManager::DownloadAsset({"misc/a", "misc/unknown"}, {.includeDependencies = true}));
    CHECK(ResourceManager::IsFileDownloaded("misc/a"));
    CHECK(ResourceManager::IsFileDownloaded("misc/b"));
    // Still the one error from before: the second call passed over the unknown name without a
    // report.
    CHECK(reports.errors.size() == 1);
}

TEST_CASE("whatever happens in whatever order, each download ends, and nobody is left waiting on the screen")
{
    for (const unsigned seed : {1, 2, 3, 4})
    {
        CAPTURE(seed);
        // The generator yields the same numbers for a seed on every platform, so the captured seed
        // tells which choices led to a failure.
        std::minstd_rand random(seed);
        const auto pick = [&](std::size_t count) { return random() % count; };
        GameServer server;
        std::vector<std::string> names;
        for (std::size_t i = 0; i < 30; ++i)
            server.AddText(names.emplace_back("misc/" + std::to_string(i)), std::string(i * 700, 'x'));
        server.Publish();

        const Reports reports;
        std::vector<Task<>> downloads;
        std::vector<CancelSource> pages;
        const std::function<void()> events[] = {
            [&]
            {
                std::vector<std::string> list;
                // The limit is drawn anew on each turn, so a list has one to eight names, and
                // short ones are likelier. Names may repeat within it.
                for (std::size_t i = 0; i <= pick(8); ++i)
                    list.push_back(names[pick(names.size())]);
                // The source stays in pages so that a later event can cancel this very download.
                downloads.push_back(Download(std::move(list), pick(2) == 0, pages.emplace_back().Token()));
            },
            [&]
            {
                if (!pages.empty())
                    pages[pick(pages.size())].Cancel();
            },
            [&]
            {
                const char* ways[] = {R"("status":500)", R"("cut":100)", R"("stall":0.05)", R"("refuse":true)"};
                server.Fail(names[pick(names.size())], ways[pick(4)]);
            },
            [] { ResourceManager::Retry(); },
            [&]
            {
                // One event in six gets here and one in six of those cancels, so about 8 of the
                // 300 turns do. More would seldom let a batch finish.
                if (pick(6) == 0)
                    ResourceManager::CancelDownload();
            },
            [&]
            {
                const std::string& name = names[pick(names.size())];
                // Only a file that is there is reverted, so that it can be asked for again later.
                // Nobody waits for the task.
                if (ResourceManager::IsFileDownloaded(name))
                    AssetBundleDownloader::RevertDownloadMap(CryptoUtil::AssetBundleNameToHash(name)).Forget();
            },
        };
        for (int i = 0; i < 300; ++i)
        {
            events[pick(std::size(events))]();
            // Runs zero to three frames; with zero, several events fall into the same frame.
            for (std::size_t frames = pick(4); frames > 0; --frames)
                Engine::Step(1 / 60.f);
            const auto info = ResourceManager::GetAssetBundleDownloadProcessInfo();
            REQUIRE(info.downloadedCount <= info.totalCount);
            REQUIRE(info.downloadedSize <= info.totalSize);
        }

        server.ClearFaults();
        GameServer::StepUntil(
            [&]
            {
                // Clearing the faults does not wake a downloader that already stopped at an error,
                // so it is retried as often as needed until every task has ended.
                if (IsWaitingForTheFaults())
                    ResourceManager::Retry();
                return std::ranges::all_of(downloads, &Task<>::IsDone) && ResourceManager::IsDownloadFinished();
            });
        int waits = 0; // as the indicator counts them
        for (const std::string& state : reports.states)
        {
            // A start or retry shows the indicator and any other state hides it, so start, error,
            // retry, end gives 1, 0, 1, 0. Two beginnings in a row would leave it waiting for
            // good.
            const bool begins = state == "start" || state == "retry";
            // The inner parentheses are needed because doctest cannot take an expression with ||
            // apart.
            CHECK((!begins || waits == 0));
            waits = begins;
        }
        CHECK(waits == 0);

        // Fetches whatever was cancelled, reverted or not yet asked for, then compares each file
        // byte by byte with the server's, since a damaged one could still count as downloaded.
        GameServer::Finish(Download(names));
        for (const std::string& name : names)
            CHECK(FileUtil::Read(server.DevicePath(name)) == server.FileOf(CryptoUtil::AssetBundleNameToHash(name)));
    }
}
