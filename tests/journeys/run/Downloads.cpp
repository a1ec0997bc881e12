/*
 * Keeps one complete download folder beside the content and hands it out to journeys. Update
 * compares the hashes of the content with a version mark and, when they differ, lets the game
 * download everything in a process of its own. CopyTo then links the files into a journey's data
 * folder. A file lock, held from constructor to destructor, keeps two journeys from updating or
 * reading the folder at once.
 */
#include "Downloads.h"

#include "Arrival.h"
#include "OwnProcess.h"
#include "app/Game.h"
#include "core/corelib/FileUtil.h"
#include "engine/base/Engine.h"
#include "resources/ResourceManager.h"
#include "shell/YarboManager.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

namespace fs = std::filesystem;

namespace
{

/// The hashes of the table file and the catalog.
std::string VersionOf(const std::string& content)
{
    std::string version;
    for (const auto& folder : fs::directory_iterator(content + "/master"))
        version += FileUtil::Read(folder.path() / "all.bytes.hash");
    for (const auto& folder : fs::directory_iterator(content + "/resource"))
        version += FileUtil::Read(folder.path() / "Android/catalog.bytes.hash");
    return version;
}

void DownloadAll(const Game::Options& options)
{
    AssetBundle::decodesLate = true;
    const auto game = Game::Start(options);
    if (!game)
        throw std::runtime_error(game.error());
    Engine::draw = nullptr;
    Arrival::WaitForTitle();
    bool isDone = false;
    // The closure is a temporary, but the coroutine goes on after this statement. Taking self by
    // value keeps a copy of the captures in the coroutine's frame.
    [&](this auto self) -> Task<>
    {
        co_await ResourceManager::DownloadAsset(YarboManager::GetAllDownloadList(),
                                                {.includeDependencies = true, .isHashList = true, .force = true});
        isDone = true;
    }()
                               .Forget();
    if (!Player::StepUntil([&] { return isDone; }, 600))
        throw std::runtime_error("the content cannot be downloaded");
}

} // namespace

Downloads::Downloads(const std::string& content) : _content(content), _folder(content + "-downloaded")
{
    fs::create_directories(_folder);
    _lock = open(_folder.c_str(), O_RDONLY | O_CLOEXEC);
    // Waits until any other holder is done.
    flock(_lock, LOCK_EX);
}

Downloads::~Downloads()
{
    // Closing the descriptor gives up the lock.
    close(_lock);
}

bool Downloads::Update(const std::string& gameSettings)
{
    const std::string version = VersionOf(_content);
    const std::string mark = _folder + "/version";
    if (fs::exists(mark) && FileUtil::Read(mark) == version)
        return true;
    // The version mark goes too, as it is not named Local. If the download then fails, no old mark
    // can vouch for a half-filled folder.
    for (const auto& entry : fs::directory_iterator(_folder))
        if (entry.path().filename() != "Local")
            fs::remove_all(entry); // records under the keys of another journey
    // The mark is written last and only after success, so its presence means that the download was
    // finished.
    return InOwnProcess([&] { DownloadAll({.settings = gameSettings, .dataFolder = _folder, .offscreen = true}); }) &&
           FileUtil::WriteSafely(mark, version);
}

/// Bundles are replaced and never changed, so links will do for them.
void Downloads::CopyTo(const std::string& dataFolder) const
{
    const fs::path to = dataFolder + "/Local/Download";
    fs::create_directories(to);
    for (const auto& entry : fs::directory_iterator(_folder + "/Local/Download"))
    {
        const fs::path target = to / entry.path().filename();
        std::error_code failure;
        // Hard links cannot cross file systems. The error code keeps that from throwing, and the
        // plain copy below then fills in what is missing.
        if (entry.is_directory())
            fs::copy(entry, target, fs::copy_options::recursive | fs::copy_options::create_hard_links, failure);
        if (!entry.is_directory() || failure)
            fs::copy(entry, target, fs::copy_options::recursive | fs::copy_options::skip_existing);
    }
}
