// What a member's movie costs: decoding beside the program ffmpeg, the main thread's share of a frame, and the memory
// that 200 movies leave behind.   bench_movie [CONTENT]
// Times are those of the processor, since others may use the machine too.
// Stands on: resources

#include "core/corelib/CryptoUtil.h"
#include "core/corelib/FileUtil.h"
#include "core/corelib/SeekableXorStream.h"
#include "core/util/AppSettings.h"
#include "engine/base/Engine.h"
#include "engine/base/Node.h"
#include "engine/base/Worker.h"
#include "engine/view/movie/MediaPlayer.h"
#include "engine/view/movie/MovieDisplay.h"
#include "engine/view/ui/Stage.h"
#include "tests/TemporaryFolder.h"

#include <fstream>
#include <malloc.h>
#include <sys/resource.h>
#include <unistd.h>

namespace
{

// Takes one movie out of the downloaded content, unscrambles it into a temporary file and measures
// it in three ways. First MovieFile decodes it without the engine, beside ffmpeg. Then a
// MediaPlayer on the tree shows it while the engine is stepped with three different draw
// functions, which separates the costs of a frame. Last, movies are opened and destroyed in turn
// while the process's memory is printed. The last two need the open stage, and both get their
// player from Open and destroy its node themselves.
constexpr const char* member = "raw/movie/101/l/normal_mp4";
constexpr int rounds = 25;

double Milliseconds(int whose)
{
    if (timespec time; whose == RUSAGE_THREAD && clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time) == 0) // finer
        return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
    // For RUSAGE_CHILDREN this counts only children that have ended and been waited for, which
    // std::system sees to before it returns.
    rusage usage;
    getrusage(whose, &usage);
    return double(usage.ru_utime.tv_sec + usage.ru_stime.tv_sec) * 1e3 +
           double(usage.ru_utime.tv_usec + usage.ru_stime.tv_usec) / 1e3;
}

double Cost(int whose, const std::function<void()>& work)
{
    const double before = Milliseconds(whose);
    work();
    return Milliseconds(whose) - before;
}

/// For one round through the file, without the program's start.
double CostOfFfmpeg(const std::string& path)
{
    const auto run = [&](int loops)
    {
        // One thread, as the decoding on our side is measured on one, and the null format throws
        // the pictures away.
        const std::string command =
            fmt::format("ffmpeg -v error -threads 1 -stream_loop {} -i '{}' -f null -", loops, path);
        return Cost(RUSAGE_CHILDREN,
                    [&]
                    {
                        if (std::system(command.c_str()) != 0)
                            throw std::runtime_error("failed: " + command);
                    });
    };
    // The option counts repetitions after the first pass, so 25 loops are 26 passes and 0 loops
    // are one. The difference is 25 passes, and the program's start cancels out.
    return (run(rounds) - run(0)) / rounds;
}

void MeasureDecoding(const std::string& path)
{
    MovieFile file(FileUtil::Read(path), MovieAlphaPacking::LEFT_RIGHT);
    const int frames = file.GetFacts().frames;
    // For one pass through the file, like the figure from ffmpeg, so the two can be divided
    // directly. With 100 frames, 300 ms here and 250 ms there print as 3.00, 2.50 and a ratio of
    // 1.20.
    const double ours = Cost(RUSAGE_THREAD,
                             [&]
                             {
                                 for (int i = 0; i < frames * rounds; ++i)
                                     file.Read(i % frames);
                             }) /
                        rounds;
    fmt::print("a frame, decoded and joined with its mask: {:.2f} ms", ours / frames);
    if (std::system("command -v ffmpeg >/dev/null") != 0)
        return fmt::print("; install the program ffmpeg to compare (at most 1.5 times its own decoding)\n");
    const double plain = CostOfFfmpeg(path);
    fmt::print(", ffmpeg only decoding {:.2f} ms; ratio {:.2f} (at most 1.5)\n", plain / frames, ours / plain);
}

MediaPlayer& Open(const std::string& path)
{
    Node& node = Node::Create("Movie", Tree::Root());
    node.SetSize({520, 860});
    auto& player = node.Add<MediaPlayer>();
    node.Add<MovieDisplay>();
    player.SetAlphaPacking(MovieAlphaPacking::LEFT_RIGHT);
    // Each CostOfFrame plays 20 seconds, and a movie that ended on the way would make the
    // remaining frames too cheap.
    player.SetLooping(true);
    player.OpenMedia(path, true).Forget();
    // Opening goes on in the workers. Its result was let go with Forget, so once they are done the
    // player itself is asked.
    FinishWorkers();
    if (!player.IsOpen())
        throw std::runtime_error("the movie does not open");
    return player;
}

/// Of a second's sixty frames. Between two of them the worker has its time, as it has in the game.
double CostOfFrame()
{
    constexpr int frames = 1200;
    double cost = 0;
    for (int i = 0; i < frames; ++i)
    {
        cost += Cost(RUSAGE_THREAD, [] { Engine::Step(1 / 60.0f); });
        // Outside the measured work, so the next step finds the worker's part done and pays only
        // for its own.
        FinishWorkers();
    }
    return cost / frames;
}

void MeasureFrame(const std::string& path)
{
    MediaPlayer& player = Open(path);
    const double drawn = CostOfFrame();
    // The replacement only has the player show its picture and draws nothing, so this run costs
    // the step and the handing over. The run inside the print below has no draw function at all,
    // and nobody asks for the picture.
    const auto draw = std::exchange(Engine::draw, [&] { player.Show(); });
    const double handed = CostOfFrame();
    Engine::draw = nullptr;
    fmt::print("the main thread's share of a frame: {:.3f} ms (at most 1); with drawing {:.2f} ms; unseen {:.4f} ms\n",
               handed, drawn, CostOfFrame());
    // The memory measurement draws with the stage's own function again.
    Engine::draw = draw;
    player.GetNode().DestroyNow();
}

void MeasureMemory(const std::string& path, Stage& stage)
{
    // The line after movie 0 is the base, printed when the first movie has come and gone; the line
    // after 200 shows what 200 more have added.
    for (int i = 0; i <= 200; ++i)
    {
        MediaPlayer& seen = Open(path);
        Engine::Step(0.3f);
        stage.Screenshot(); // without a display, the driver keeps all that was drawn until somebody looks
        seen.GetNode().DestroyNow();
        // Work still under way for the destroyed player could hold memory that would look like
        // growth.
        FinishWorkers();
        if (i % 50 == 0)
        {
            malloc_trim(0); // what is free but kept for later is no growth
            long pages = 0;
            // The file begins with the total size and the resident size, both in pages. Reading
            // twice into one variable keeps the second: 25,000 pages of 4,096 bytes are 102.4 MB.
            std::ifstream("/proc/self/statm") >> pages >> pages;
            fmt::print("after {} movies: {:.1f} MB\n", i, double(pages) * double(sysconf(_SC_PAGESIZE)) / 1e6);
        }
    }
}

} // namespace

int main(int count, char** arguments)
{
    // The folder needs at least one entry, and the first one found is used.
    const std::filesystem::directory_iterator versions(std::string(count > 1 ? arguments[1] : "build/content") +
                                                       "/resource");
    std::string bytes = FileUtil::Read(versions->path() / "Android" / CryptoUtil::AssetBundleNameToHash(member));
    // The file's name and the key both derive from the member's path, so they must be made from
    // the same string. Applying the same XOR again restores the bytes.
    CryptoUtil::Xor(bytes, SeekableXorStream::CaculateKey(member), AppSettings().scrambledBytes);
    const TemporaryFolder folder;
    const std::string path = folder.path + "/member.mp4";
    // The temporary stream closes at the end of this statement, so the file is complete before it
    // is read.
    std::ofstream(path, std::ios::binary) << bytes;

    MeasureDecoding(path);
    const auto stage = Stage::Open({.offscreen = true, .vsync = false});
    MeasureFrame(path);
    MeasureMemory(path, **stage);
    Engine::ShutDown();
}
