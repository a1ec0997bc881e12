/*
 * Brings movies from the app package or the download folder into a cache of playable files, and
 * places members' movies on the screen. DecodingMovie finds or downloads the stored file, waits
 * its turn, and lets MakePlayable transform, check and write it. The names in _movieOpenWaitList
 * are the shared state: they keep two tasks off the same movie and hold DeleteAllMovie back while
 * one is being written. GetTargetMovieFile gives the path under which the result is found again.
 */
#include "controls/movie/MovieUtil.h"

#include "core/corelib/CryptoUtil.h"
#include "core/corelib/DirectoryUtil.h"
#include "core/corelib/FileUtil.h"
#include "core/corelib/SeekableXorStream.h"
#include "core/corelib/VyxFilePath.h"
#include "core/corelib/VyxServiceErrorDelegate.h"
#include "core/util/AppSettings.h"
#include "engine/base/Node.h"
#include "engine/base/Wait.h"
#include "engine/base/Worker.h"
#include "engine/view/movie/MediaPlayer.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Member.h"
#include "resources/ResourceManager.h"

namespace
{

/// Deleted with all in it when the page ends. Its name comes from a layout, which may be a stranger's.
std::string CacheFolder(const std::string& tempPathRoot)
{
    // A name with a slash or a leading dot, such as "../x", is replaced by its hash and so stays
    // one folder below the cache.
    const bool isPath = tempPathRoot.contains('/') || tempPathRoot.starts_with('.');
    return VyxFilePath::persistentDataPath + "/Cache/tmr/" + (isPath ? CryptoUtil::Sha1(tempPathRoot) : tempPathRoot);
}

std::string StoredFile(const std::string& assetBundleName, bool isInPackage)
{
    return (isInPackage ? ResourceManager::StreamingAssetPath() : VyxFilePath::GetLocalAssetBundleDir()) + "/" +
           CryptoUtil::AssetBundleNameToHash(assetBundleName);
}

bool ComesFromPackage(const std::string& assetBundleName)
{
    // The load type alone is not enough: a movie that is not in the package is downloaded even
    // then.
    return ResourceManager::GetCurrentResourceLoadType() == VyxEnum::ResourceLoadType::STREAMING &&
           std::filesystem::exists(StoredFile(assetBundleName, true));
}

Task<> CheckHash(std::string assetBundleName, std::string hash, std::string source)
{
    try
    {
        // What is discarded after a mismatch is the download, never a file of the app package.
        co_await AssetBundleDownloader::CheckHash(assetBundleName, CryptoUtil::AssetBundleNameToHash(assetBundleName),
                                                  hash, StoredFile(assetBundleName, false));
    }
    catch (const AssetBundleHashException&)
    {
        VyxServiceErrorDelegate::InvokeResourceErrorDelegate(
            {VyxEnum::ResourceManagerErrorType::HASH_ERROR,
             "hash error. assetBundleName : " + assetBundleName + " path : " + source});
        // After the report the downloads are stopped, and the exception goes on so that
        // MakePlayable writes nothing.
        ResourceManager::CancelDownload();
        throw;
    }
}

Task<> MakePlayable(std::string assetBundleName, std::string source, std::string target)
{
    std::string bytes;
    const std::string hash = co_await OnWorker(
        [&, scrambledBytes = AppSettings::Current().scrambledBytes]
        {
            bytes = FileUtil::Read(source);
            // The hash is taken after this step, so it belongs to the transformed bytes, not to
            // those on disk.
            CryptoUtil::Xor(bytes, SeekableXorStream::CaculateKey(assetBundleName), scrambledBytes);
            return CryptoUtil::Sha1(bytes);
        });
    // Must come before writing: IsExistMovie asks only whether the file is there, so a bad one
    // would be taken as finished from then on.
    co_await CheckHash(assetBundleName, hash, source);
    co_await OnWorker(
        [&]
        {
            DirectoryUtil::CreateIfNotExists(std::filesystem::path(target).parent_path());
            if (!FileUtil::WriteSafely(target, bytes))
                throw std::runtime_error("cannot write " + target);
        });
}

/// Moves a member along when the player changes the window's shape.
class MemberPlace final : public Component
{
public:
    void Place(int memberId)
    {
        // Only the first call reads the drawn height; later ones would read what Place itself has
        // set.
        if (!std::exchange(_isPlaced, true))
            _drawnY = GetNode().Position().y;
        _memberId = memberId;
        _screen = Tree::Root().Size();
        const float offset = MovieUtil::GetMemberMovieOffsetY(memberId);
        // An offset of exactly 0 means the height from the layout stays.
        _y = offset != 0 ? offset : _drawnY;
        GetNode().SetY(_y);
    }

protected:
    void Update() override
    {
        if (_screen != Tree::Root().Size() && GetNode().Position().y == _y) // else a page has moved him elsewhere
            Place(_memberId);
    }

private:
    bool _isPlaced = false;
    float _drawnY = 0;
    // The height set last. Update compares with it to tell whether the node was moved by others.
    float _y = 0;
    int _memberId = 0;
    Vec2 _screen;
};

} // namespace

std::string MovieUtil::MemberMovieName(int memberId, std::string_view expression, std::string_view size)
{
    return fmt::format("raw/movie/{}/{}/{}_mp4", memberId, size, expression);
}

float MovieUtil::GetMemberMovieOffsetY(int memberId)
{
    constexpr float Wide = 1.7777778f;
    constexpr float FromWideToSquarish = 0.4444778f;
    constexpr float MostRaised = 175;

    const auto own = static_cast<float>(Master<MemberMasterAccessor>().Require(memberId).movieOffsetY);
    const Vec2 screen = Tree::Root().Size();
    // A screen of 16:9 or wider adds nothing, 4:3 adds the full 175. At 16:10 the ratio 1.6 lies
    // 0.4 of the way between, which adds 70 to the member's own offset.
    return own + std::clamp((Wide - screen.x / screen.y) / FromWideToSquarish, 0.0f, 1.0f) * MostRaised;
}

void MovieUtil::PlaceMember(Node& movieRoot, int memberId)
{
    // One MemberPlace per node is reused, since it remembers the drawn height.
    MemberPlace* place = movieRoot.Get<MemberPlace>();
    (place ? *place : movieRoot.Add<MemberPlace>()).Place(memberId);
}

void MovieUtil::ResetMember(Node& movieRoot)
{
    if (MemberPlace* place = movieRoot.Get<MemberPlace>())
        place->Destroy();
    movieRoot.SetY(0);
}

void MovieUtil::RaiseMember(Node& member, int memberId)
{
    const DTOMember& row = Master<MemberMasterAccessor>().Require(memberId);
    // Adds to the present height, so a second call raises the member again.
    member.SetY(member.Position().y + static_cast<float>(row.movieOffsetY));
}

std::string MovieUtil::GetTargetMovieFile(const std::string& tempPathRoot, const std::string& assetBundleName)
{
    // Asking for the path creates the folder, and so does IsExistMovie through it.
    DirectoryUtil::CreateIfNotExists(CacheFolder(tempPathRoot));
    return CacheFolder(tempPathRoot) + "/" + CryptoUtil::AssetBundleNameToHash(assetBundleName) + ".mp4";
}

bool MovieUtil::IsExistMovie(const std::string& tempPathRoot, const std::string& assetBundleName)
{
    return std::filesystem::exists(GetTargetMovieFile(tempPathRoot, assetBundleName));
}

Task<> MovieUtil::DownloadMovie(std::vector<std::string> movieList, CancelToken ct)
{
    // Files in the package need no download; if nothing else is left, no request is made.
    std::erase_if(movieList, ComesFromPackage);
    if (!movieList.empty())
        co_await ResourceManager::DownloadAsset(std::move(movieList), {.ct = std::move(ct)});
}

Task<> MovieUtil::DecodingMovie(std::string tempPathRoot, std::string assetBundleName, CancelToken ct)
{
    bool isInPackage = false;
    // Whoever had the turn may have filled another folder, or found the download damaged: so all is looked at again.
    for (;;)
    {
        if (IsExistMovie(tempPathRoot, assetBundleName))
            co_return;
        isInPackage = ComesFromPackage(assetBundleName);
        // The token is copied, not moved, because a further round may need it again.
        if (!isInPackage && !ResourceManager::IsFileDownloaded(assetBundleName))
            co_await ResourceManager::DownloadAsset({assetBundleName}, {.ct = ct});
        const auto isFree = [&] { return std::ranges::count(_movieOpenWaitList, assetBundleName) == 0; };
        // Between this test and the entry in the list there is no co_await, so no other task on
        // this thread can take the turn in between.
        if (isFree())
            break;
        co_await Until(isFree, ct);
    }

    // The destructor gives the turn back when MakePlayable throws, too; otherwise later tasks
    // would wait for this name without end. It keeps its own copy of the name, as erasing by a
    // reference into the list would compare with an element that is being moved.
    struct Turn
    {
        std::string name;
        ~Turn() { std::erase(_movieOpenWaitList, name); }
    } const turn{_movieOpenWaitList.emplace_back(assetBundleName)};
    // Takes no token: once the turn is taken, a cancel no longer stops the work.
    co_await MakePlayable(assetBundleName, StoredFile(assetBundleName, isInPackage),
                          GetTargetMovieFile(tempPathRoot, assetBundleName));
}

Task<> MovieUtil::DeleteAllMovie(std::string tempPathRoot)
{
    const std::string folder = CacheFolder(tempPathRoot);
    // Waits for movies of other folders as well, since the list holds bundle names without their
    // folder.
    if (!_movieOpenWaitList.empty())
        co_await Until([] { return _movieOpenWaitList.empty(); });
    std::filesystem::remove_all(folder);
}

Task<bool> MovieUtil::LoadMovie(MediaPlayer& player, std::string fileName, bool loop, bool autoPlay)
{
    // Set before opening, because with autoPlay the movie may start without a further call.
    player.SetLooping(loop);
    return player.OpenMedia(std::move(fileName), autoPlay);
}

void MovieUtil::AddListener(MediaPlayer& player, Listener listener)
{
    player.events.Add(
        [listener = std::move(listener)](MediaPlayer::Notice notice)
        {
            using enum MediaPlayer::Notice;
            // A notice other than the three named goes to errorFailed. The chosen function is
            // copied, so it outlives a listener that removes itself during the call.
            const auto call = notice == MetaDataReady     ? listener.metaReady
                              : notice == FirstFrameReady ? listener.firstFrameReady
                              : notice == FinishedPlaying ? listener.finishedPlaying
                                                          : listener.errorFailed;
            if (call)
                call();
        });
}

void MovieUtil::RemoveAllListeners(MediaPlayer& player)
{
    // Also removes what was added to the player's events without AddListener.
    player.events.RemoveAll();
}
