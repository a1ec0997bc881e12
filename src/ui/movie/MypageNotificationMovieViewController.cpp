/*
 * Downloads the movies of all given notifications up front and then plays them in list order.
 * OnClickNext drives the sequence, called by the button, by a movie's end and by a failed load
 * alike; past the last entry it stops the player and calls callBackFinish. _index is the shared
 * position, -1 until the first Play raises it.
 */
#include "ui/movie/MypageNotificationMovieViewController.h"

#include "api/localsave/LocalSaveMypage.h"
#include "controls/movie/MovieUtil.h"
#include "controls/movie/UiMovieComponent.h"
#include "controls/sound/YarboSoundManager.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Log.h"
#include "resources/ResourceManager.h"

COMPONENT(MypageNotificationMovieViewController, OnClickNext)

namespace
{

std::string MovieOf(const MypageNotificationModel& notification)
{
    return "raw/movie/notification/" + notification.filePath + "_mp4";
}

} // namespace

bool MypageNotificationMovieViewController::CanPlay(const MypageNotificationModel& notification)
{
    const bool isListed = ResourceManager::IsAssetBundleExists(MovieOf(notification));
    if (!isListed)
        LogWarning("the notice {} has no movie {}", notification.miscMypageNotificationId, notification.filePath);
    return isListed;
}

void MypageNotificationMovieViewController::OnCreate()
{
    YarboSoundManager::Instance().PauseBgm();
    Download().Forget();
}

Task<> MypageNotificationMovieViewController::Download()
{
    std::vector<std::string> movies;
    std::ranges::transform(_data.notificationList, std::back_inserter(movies), MovieOf);
    co_await MovieUtil::DownloadMovie(movies, DestroyToken());
    if (_index < 0 && !movies.empty()) // unless the player has skipped ahead meanwhile
        co_await Play();
}

Task<> MypageNotificationMovieViewController::Play()
{
    const int index = ++_index;
    const MypageNotificationModel& notification = _data.notificationList[index];
    // Holds its own index, so that a late callback of an earlier movie is ignored: after a skip
    // from 0 to 1, the end of movie 0 finds 0 != 1.
    const auto next = [this, index]
    {
        if (index == _index)
            OnClickNext();
    };
    _movie->CloseMedia();
    _movie->PrepareMovie(MovieOf(notification), {.autoPlay = true});
    // Marked before loading, so a movie that is skipped or fails counts as seen too.
    LocalSaveMypage::Instance().SetNotificationNotified(notification.miscMypageNotificationId);
    if (!co_await _movie->LoadMovie(next, true, next, DestroyToken()) && Exists())
        next();
}

void MypageNotificationMovieViewController::OnClickNext()
{
    if (_index + 1 < std::ssize(_data.notificationList))
        return Play().Forget();
    _movie->Stop();
    // Emptied before the call, so a further tap finds nothing to call.
    if (const auto finish = std::exchange(_data.callBackFinish, {}))
        finish();
}

void MypageNotificationMovieViewController::Destroyed()
{
    YarboSoundManager::Instance().ResumeBgm();
}
