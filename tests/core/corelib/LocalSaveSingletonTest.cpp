/*
 * Saves a small record, then damages, removes or blocks its two files and checks what the next
 * access finds. SaveStep drops the record from memory after saving, so a following Instance() has
 * to go to disk. Device ties this to a folder from SaveFolder and forgets the record again at the
 * end of a test. One test forks a writer and kills it at random moments, with a pipe telling the
 * parent how far it came.
 */
#include "core/corelib/LocalSaveSingleton.h"

#include "api/localsave/LocalSaveDeviceInfo.h"
#include "core/corelib/CryptoUtil.h"
#include "core/corelib/FileUtil.h"
#include "tests/FullDisk.h"
#include "tests/core/SaveFolder.h"

#include <csignal>
#include <doctest/doctest.h>
#include <fstream>
#include <random>
#include <sys/wait.h>
#include <unistd.h>

namespace
{
struct Progress : LocalSaveSingleton<Progress>
{
    static constexpr const char* TypeName = "Test.Progress";

    // Tests save other numbers than this default, so a 1 after loading means that a fresh record
    // was made.
    int step = 1;
    std::vector<int> steps;
    FIELDS(Record, step, steps)
};

std::string MainFile()
{
    return VyxFilePath::GetLocalSaveDataDir() + "/" + CryptoUtil::Sha1(Progress::TypeName);
}

std::string BackUpFile()
{
    return VyxFilePath::GetLocalSaveBackUpDataDir() + "/" + CryptoUtil::Sha1(Progress::TypeName);
}

void Write(const std::string& path, std::string_view bytes)
{
    std::ofstream(path, std::ios::binary) << bytes;
}

/// Not even the system's owner gets through a loop.
void Close(const std::string& path)
{
    // create_symlink fails on a path that exists, so the file has to go first.
    std::filesystem::remove(path);
    std::filesystem::create_symlink(path, path);
}

// Runs in the forked child until it is killed. A step is reported after its save has returned, so
// the last report is a lower bound for what is on disk.
[[noreturn]] void SaveWithoutEnd(int step, int reportTo)
{
    Progress& progress = Progress::Instance();
    while (true)
    {
        progress.step = step;
        // Filling the list with the step's own number makes a mixture of two saves visible.
        progress.steps.assign(5000, step);
        Progress::Save();
        // _exit leaves the child without running the exit handlers and static destructors it
        // copied from the test program.
        if (write(reportTo, &step, sizeof(step)) != sizeof(step))
            _exit(1);
        step++;
    }
}

struct Device : SaveFolder
{
    using SaveFolder::SaveFolder;
    // Runs before the SaveFolder part is destroyed, so no record outlives its folder in memory.
    ~Device() { Progress::Forget(); }

    void SaveStep(int step)
    {
        Progress::Instance().step = step;
        Progress::Save();
        Progress::Forget();
    }
};
} // namespace

TEST_CASE("a local record is what was last saved")
{
    Device device;
    CHECK(Progress::Instance().step == 1);
    CHECK(!std::filesystem::exists(MainFile()));

    device.SaveStep(7);
    CHECK(Progress::Instance().step == 7);
    CHECK(FileUtil::Read(MainFile()) == FileUtil::Read(BackUpFile()));

    Progress::Reset();
    CHECK(Progress::Instance().step == 1);
    CHECK(!std::filesystem::exists(BackUpFile()));
}

TEST_CASE("damaged files of a local record")
{
    Device device;
    device.SaveStep(7);
    const std::string good = FileUtil::Read(MainFile());
    std::string damaged = good;
    // Flips one bit and keeps the length, so the size alone cannot give the damage away.
    damaged[3] ^= 1;

    struct Case
    {
        const char* name;
        // No value means that the file does not exist; an empty string means a file without bytes.
        std::optional<std::string> main;
        std::optional<std::string> backUp;
        int expected;
    };
    // A missing main file counts as no record, even beside a good backup: the last case expects 1,
    // not 7. A main file that exists but cannot be used falls back to the backup.
    const Case cases[] = {
        {"main damaged", damaged, good, 7}, {"main cut short", good.substr(0, 17), good, 7},
        {"main empty", "", good, 7},        {"main damaged, no backup", damaged, {}, 1},
        {"both damaged", damaged, "", 1},   {"backup missing", good, {}, 7},
        {"main missing", {}, good, 1},
    };
    for (const Case& one : cases)
    {
        CAPTURE(one.name);
        std::filesystem::remove(MainFile());
        std::filesystem::remove(BackUpFile());
        if (one.main)
            Write(MainFile(), *one.main);
        if (one.backUp)
            Write(BackUpFile(), *one.backUp);

        // Without this the record of the previous case would still answer.
        Progress::Forget();
        CHECK(Progress::Instance().step == one.expected);
        // Loading has to leave both files with the same bytes, whichever of them was good.
        if (one.main)
            CHECK(FileUtil::Read(MainFile()) == FileUtil::Read(BackUpFile()));
    }
}

TEST_CASE("a record that cannot be backed up is kept")
{
    Device device;
    device.SaveStep(7);
    std::filesystem::remove_all(VyxFilePath::GetLocalSaveBackUpDataDir());
    CHECK(Progress::Instance().step == 7);

    std::filesystem::remove_all(VyxFilePath::GetLocalSaveDataDir());
    // With its folder gone the save fails: SaveOrThrow reports it, Save does not, and the record
    // in memory keeps its 7.
    CHECK_THROWS_AS(Progress::SaveOrThrow(), LocalSaveError);
    CHECK_NOTHROW(Progress::Save());
    CHECK(Progress::Instance().step == 7);
}

TEST_CASE("a backup stands in for a file that cannot be opened")
{
    Device device;
    device.SaveStep(7);
    const std::string good = FileUtil::Read(BackUpFile());
    Close(MainFile());
    CHECK_NOTHROW(LocalSaveFile::CheckAll());
    CHECK(Progress::Instance().step == 7);
    CHECK(FileUtil::Read(MainFile()) == good);
    // The blocked entry is moved aside, not deleted. is_symlink looks at the link itself and so
    // does not run into the loop.
    CHECK(std::filesystem::is_symlink(MainFile() + ".unreadable-1"));
    CHECK_NOTHROW(LocalSaveFile::CheckAll());
}

TEST_CASE("a full disk does not make a new record of one that only its backup still has")
{
    Device device;
    device.SaveStep(7);
    Close(MainFile());
    {
        // Ends with the block, so the load after Forget happens without it. The main file is
        // blocked throughout, which leaves the backup as the source of the 7.
        const FullDisk full;
        CHECK(Progress::Instance().step == 7);
    }
    Progress::Forget();
    CHECK(Progress::Instance().step == 7);
}

TEST_CASE("files that cannot be opened fail every access until they can, and nothing is written")
{
    Device device;
    device.SaveStep(7);
    const std::string good = FileUtil::Read(BackUpFile());
    Close(MainFile());
    Close(BackUpFile());
    // The order matters: the second pass removes the backup that the first one needs.
    for (const bool hasBackUp : {true, false})
    {
        CAPTURE(hasBackUp);
        if (!hasBackUp)
            std::filesystem::remove(BackUpFile());
        CHECK_THROWS_WITH(LocalSaveFile::CheckAll(), doctest::Contains(device.path.c_str()));
        CHECK_THROWS_AS(Progress::Instance(), LocalSaveError);
        CHECK_THROWS_AS(Progress::Save(), LocalSaveError);
        // Both links must still be in place, neither replaced by a new record nor moved aside.
        CHECK(std::filesystem::is_symlink(MainFile()));
        CHECK(std::filesystem::is_symlink(BackUpFile()) == hasBackUp);
    }

    std::filesystem::remove(MainFile());
    Write(MainFile(), good);
    // A failed access must not leave a default record in memory, or this would give 1.
    CHECK(Progress::Instance().step == 7);
}

TEST_CASE("files that were written with other seeds are kept beside the fresh record")
{
    Device device;
    device.SaveStep(7);
    const std::string good = FileUtil::Read(MainFile());
    for (const char* seed : {"Another-iv-seed!", "And-one-more-iv!"})
    {
        AppSettings::Current().saveIvSeed = seed;
        Progress::Forget();
        CHECK(Progress::Instance().step == 1);
    }
    // The first kept copy must survive the second change of seed with its bytes untouched.
    CHECK(FileUtil::Read(MainFile() + ".unreadable-1") == good);
    CHECK(FileUtil::Read(BackUpFile() + ".unreadable-1") == good);
}

TEST_CASE("a writer that is killed leaves the old record or the new one")
{
    // In memory, where the disk's flushes take no time, so that the kill strikes between any two steps.
    Device device(std::filesystem::exists("/dev/shm") ? "/dev/shm" : std::filesystem::temp_directory_path());
    device.SaveStep(0);
    // A fixed seed gives the same delays on every run.
    std::minstd_rand random(1);
    int saved = 0;
    for (int round = 0; round < 300; round++)
    {
        int pipes[2];
        REQUIRE(pipe(pipes) == 0);
        const pid_t writer = fork();
        if (writer == 0)
            SaveWithoutEnd(saved + 1, pipes[1]);
        // The parent has to give up its own writing end, or the reading loop below would never see
        // the end of the pipe.
        close(pipes[1]);
        REQUIRE(read(pipes[0], &saved, sizeof(saved)) == sizeof(saved)); // it has begun
        usleep(random() % 4000);
        kill(writer, SIGKILL);
        int status = 0;
        waitpid(writer, &status, 0);
        // Makes sure that the signal ended the writer and not its own _exit(1).
        REQUIRE(WIFSIGNALED(status));
        // Empties the pipe, so that saved ends as the last step reported before the kill.
        while (read(pipes[0], &saved, sizeof(saved)) == sizeof(saved))
            ;
        close(pipes[0]);

        Progress found;
        const LocalSaveFile file(Progress::TypeName);
        REQUIRE(file.Read(RecordTypeOf<Progress>(), &found, [](void*) {}) == LocalSaveFile::Content::Read);
        // If 41 was the last report, the file holds 41, or 42 when the kill came after the new
        // record was in place but before its report.
        REQUIRE((found.step == saved || found.step == saved + 1));
        REQUIRE(std::ranges::count(found.steps, found.step) == std::ssize(found.steps));
        // The next writer goes on from what is on disk, which may be one more than was reported.
        saved = found.step;
    }
    // Every round adds at least one step, so 300 rounds give at least 300; more shows that some
    // writer got past its first save.
    CHECK(saved > 300);
}

TEST_CASE("the device id is made once")
{
    SaveFolder folder;
    // A record cached by an earlier test would not belong to this folder.
    LocalSaveDeviceInfo::Forget();
    LocalSaveDeviceInfo& info = LocalSaveDeviceInfo::Instance();
    // Blank characters, the wide ideographic space among them, count as no id.
    info.deviceId = " \t\u3000";
    info.CreateDeviceIdIfNotExists();
    const std::string id = info.deviceId;
    CHECK(id.size() == 40);

    info.CreateDeviceIdIfNotExists();
    // Reading the record again shows that the id was also saved. The reference info is used across
    // the load, so Load has to fill the same object.
    LocalSaveDeviceInfo::Load();
    CHECK(info.deviceId == id);
}
