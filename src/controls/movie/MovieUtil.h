#pragma once

#include "engine/base/Task.h"

namespace engine
{
class MediaPlayer;
class Node;
} // namespace engine

/// The movie cache. Movies are stored scrambled like all bundles; a player needs a plain file, which is made once in a
/// folder of the cache.
class MovieUtil
{
public:
    /// "raw/movie/101/l/happy_mp4". Enemies in a battle have the size "s".
    static std::string MemberMovieName(int memberId, std::string_view expression, std::string_view size = "l");

    /// How far a member is raised: further on screens that are narrower than 16:9. Fails for an unknown member.
    static float GetMemberMovieOffsetY(int memberId);
    /// Puts the root of his movie there, also when the window changes; with an offset of 0 where it was drawn.
    static void PlaceMember(Node& movieRoot, int memberId);
    /// Back to 0, where he then stays in a window of any shape.
    static void ResetMember(Node& movieRoot);
    /// Raises him by his own offset alone, from where he is on every screen.
    static void RaiseMember(Node& member, int memberId);

    static std::string GetTargetMovieFile(const std::string& tempPathRoot, const std::string& assetBundleName);
    static bool IsExistMovie(const std::string& tempPathRoot, const std::string& assetBundleName);

    static Task<> DownloadMovie(std::vector<std::string> movieList, CancelToken ct = {});
    /// Makes the playable file unless it is there, after a download if need be.
    static Task<> DecodingMovie(std::string tempPathRoot, std::string assetBundleName, CancelToken ct = {});
    /// Empties a folder as soon as no file is being made. Movies that are open play on.
    static Task<> DeleteAllMovie(std::string tempPathRoot);

    static Task<bool> LoadMovie(MediaPlayer& player, std::string fileName, bool loop, bool autoPlay);

    struct Listener
    {
        std::function<void()> metaReady;
        std::function<void()> firstFrameReady;
        std::function<void()> finishedPlaying;
        std::function<void()> errorFailed;
    };
    static void AddListener(MediaPlayer& player, Listener listener);
    static void RemoveAllListeners(MediaPlayer& player);

private:
    /// The bundles whose playable file is being made.
    inline static std::vector<std::string> _movieOpenWaitList;
};
