#pragma once

#include "api/userdata/MypageNotification.h"
#include "shell/view/BaseLayoutViewController.h"

class UiMovieComponent;

/// Plays the movies of my page's notifications one after another, without the music, and marks each as seen.
class MypageNotificationMovieViewController final : public BaseLayoutViewController
{
public:
    static inline const LayoutOf<MypageNotificationMovieViewController> LAYOUT{
        "common/prefabs/views/mypagenotificationmovieviewcontent_prefab"};

    struct Data
    {
        std::vector<MypageNotificationModel> notificationList;
        /// Once, after the last one. The view stays until the page change that follows closes it.
        std::function<void()> callBackFinish;
    };
    void SetData(const Data& data) { _data = data; }

    /// False as long as the catalog does not list its movie.
    static bool CanPlay(const MypageNotificationModel& notification);

    /// The skip button, and the end of a movie. One that cannot be played is skipped too.
    void OnClickNext();

    FIELDS(BaseLayoutViewController, _movie)

protected:
    void OnCreate() override;
    void Destroyed() override;

private:
    Task<> Download();
    Task<> Play();

    Ptr<UiMovieComponent> _movie;
    Data _data;
    int _index = -1;
};
