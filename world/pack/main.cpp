// Makes from assets/ and world/tables/ what the game and its server read. See world/pack/Packer.h.

#include "MovieSourceHash.h"
#include "SourceHash.h"
#include "world/pack/Packer.h"

#include <fcntl.h>
#include <iostream>
#include <mutex>
#include <sys/file.h>
#include <unistd.h>

namespace
{

constexpr std::string_view Usage = "pack [--source FOLDER] [--out FOLDER]\n"
                                   "  --source  where assets/ and world/ lie; otherwise the current folder\n"
                                   "  --out     otherwise build/content\n";

/// One line that changes, or nothing when nobody watches.
class ProgressLine
{
public:
    void Show(std::size_t done, std::size_t all)
    {
        const std::lock_guard lock(_mutex);
        if (!_isWatched || done * 100 / all == _shown)
            return;
        _shown = done * 100 / all;
        std::cout << "\rpacking " << done << " of " << all << " bundles" << std::flush;
    }
    void End()
    {
        if (_isWatched && _shown)
            std::cout << "\r\x1b[K";
    }

private:
    const bool _isWatched = isatty(STDOUT_FILENO);
    std::size_t _shown = 0;
    std::mutex _mutex;
};

std::string StampOfProgram()
{
    const std::filesystem::path program = std::filesystem::read_symlink("/proc/self/exe");
    return std::to_string(std::filesystem::last_write_time(program).time_since_epoch().count());
}

/// Stand-ins by bundle folder, so that a missing series is one line.
void ListStandIns(const std::vector<std::string>& standIns)
{
    std::map<std::string, std::vector<std::string>> byFolder;
    for (const std::string& picture : standIns)
    {
        const std::size_t end = picture.find_first_of(": ");
        const std::size_t slash = picture.rfind('/', end);
        byFolder[picture.substr(0, slash)].push_back(picture.substr(slash + 1));
    }
    for (const auto& [folder, names] : byFolder)
    {
        constexpr std::size_t Shown = 4;
        std::cout << "  " << folder << "/: ";
        for (std::size_t i = 0; i < std::min(Shown, names.size()); ++i)
            std::cout << (i ? ", " : "") << names[i];
        if (names.size() > Shown)
            std::cout << " and " << names.size() - Shown << " more";
        std::cout << '\n';
    }
}

} // namespace

int main(int count, char** arguments)
{
    std::string source = ".";
    std::string out = "build/content";
    for (int i = 1; i < count; ++i)
    {
        const std::string_view option = arguments[i];
        if (i + 1 < count && option == "--source")
            source = arguments[++i];
        else if (i + 1 < count && option == "--out")
            out = arguments[++i];
        else
        {
            std::cout << Usage;
            return option == "--help" ? 0 : 2;
        }
    }

    try
    {
        // Two at once, of two games that start together, would take away each other's new files.
        std::filesystem::create_directories(out);
        flock(open(out.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC), LOCK_EX);

        const auto start = std::chrono::steady_clock::now();
        ProgressLine line;
        const pack::PackResult result =
            pack::Pack({.assets = source + "/assets",
                        .tables = source + "/world/tables",
                        .news = source + "/world/news.json",
                        .out = out,
                        .code = SourceHash,
                        .movieCode = MovieSourceHash,
                        .program = StampOfProgram(),
                        .namedLayouts = NamedLayout::All(),
                        .progress = [&](std::size_t done, std::size_t all) { line.Show(done, all); }});
        line.End();
        const std::chrono::duration<double> took = std::chrono::steady_clock::now() - start;
        std::cout << fmt::format("packed {} bundles, {} of them anew, in {:.1f} s\n", result.bundles, result.made,
                                 took.count());
        if (!result.standIns.empty())
        {
            std::cout << result.standIns.size() << " pictures have no source yet and show a labelled sheet\n";
            if (result.made > 0)
                ListStandIns(result.standIns);
        }
        for (const std::string& problem : result.problems)
            std::cerr << problem << '\n';
        return result.problems.empty() ? 0 : 1;
    }
    catch (const std::exception& failure)
    {
        std::cerr << "cannot pack: " << failure.what() << '\n';
        return 1;
    }
}
