// Movies, the views that show them, and the music that gives way to them.

#include "api/localsave/LocalSaveMypage.h"
#include "api/localsave/LocalSaveSetting.h"
#include "controls/sound/SoundManager.h"
#include "controls/sound/YarboSoundManager.h"
#include "engine/view/movie/MediaPlayer.h"
#include "shell/contexts/ShopContexts.h"
#include "shell/contexts/StoryContexts.h"
#include "shell/page/OpenPage.h"
#include "tests/journeys/run/Verb.h"
#include "ui/image/FullScreenImageViewController.h"
#include "ui/movie/FullScreenMovieViewController.h"
#include "ui/movie/MypageNotificationMovieViewController.h"
#include "ui/movie/SelfieMovieViewController.h"

namespace
{

void Require(bool holds)
{
    if (!holds)
        throw std::runtime_error("it is not so");
}

// The words on, off, low, full and is are checks that wait up to 2 for the state to come. Anything
// else is the name of music to play.
void Music(Player&, const Step& step)
{
    if (step.Says(0, "on") || step.Says(0, "off"))
        Require(Player::StepUntil(
            [&] { return SoundManager::Instance()->bgmController->IsPlaying() == step.Says(0, "on"); }, 2));
    else if (step.Says(0, "low") || step.Says(0, "full"))
    {
        // Full means exactly the volume in the saved settings, and low is any other, so the check
        // does not depend on how far the music is turned down.
        const auto isFull = []
        { return SoundManager::Instance()->bgmController->GetVolume() == LocalSaveSetting::Instance().bgm; };
        Require(Player::StepUntil([&] { return isFull() == step.Says(0, "full"); }, 2));
    }
    else if (step.Says(0, "is"))
        Require(Player::StepUntil(
            [&]
            {
                return SoundManager::Instance()->bgmController->GetCurrentBgm() ==
                       "misc/audio/bgm/" + step.Word(1) + "_mp3";
            },
            2));
    else
        YarboSoundManager::Instance().PlayBgm(step.Word(0));
}

// Counts over the whole tree, so players of all open views are included.
int CountPlaying()
{
    std::vector<MediaPlayer*> players;
    Tree::Root().CollectInChildren(players, false);
    return static_cast<int>(std::ranges::count_if(players, &MediaPlayer::IsPlaying));
}

// With a number it waits until exactly so many movies play. With a word it changes the setting:
// "light" turns it on, any other word off.
void Movies(Player&, const Step& step)
{
    if (step.IsNumber(0))
        Require(Player::StepUntil([&] { return CountPlaying() == step.Number(0); }, 2));
    else
        LocalSaveSetting::Instance().isMovieLightWeight = step.Says(0, "light");
}

void ShowNotifications(const Step& step)
{
    // Static because the callback below uses it after this function has returned.
    static Ptr<MypageNotificationMovieViewController> view;
    MypageNotificationMovieViewController::Data data;
    for (const char* id : {"first", "second"})
        data.notificationList.push_back({.miscMypageNotificationId = id, .filePath = step.Word(1)});
    // One of the two being marked as notified is not enough; the view closes once both are.
    data.callBackFinish = []
    {
        if (LocalSaveMypage::Instance().IsNotificationNotified("first") &&
            LocalSaveMypage::Instance().IsNotificationNotified("second"))
            view->Close();
    };
    // The task goes in as a parameter, not a capture: parameters live in the coroutine's own
    // frame, while the lambda is gone at the end of this statement, before the view has opened.
    [](auto opening) -> Task<>
    { view = co_await opening; }(OpenView<MypageNotificationMovieViewController>(data)).Forget();
}

void Show(Player& player, const Step& step)
{
    const std::string& name = step.Word(1);
    if (step.Says(0, "page"))
    {
        FullScreenMovieSceneContext context;
        context.assetBundleName = name;
        // The page is given the item list as the one that comes next.
        context.nextScheduler = MakePage(ItemListSceneContext());
        OpenPage(context);
    }
    else if (step.Says(0, "movie"))
        OpenView<FullScreenMovieViewController>({name}).Forget();
    else if (step.Says(0, "call"))
        OpenView<SelfieMovieViewController>({.memberId = 101, .assetBundleName = name, .isAlphaMovie = true}).Forget();
    else if (step.Says(0, "picture"))
        OpenView<FullScreenImageViewController>(name).Forget();
    else
        ShowNotifications(step);
    player.Rest();
}

const Verb UNNAMED[]{{"music", Music}, {"movies", Movies}, {"show", Show}};

} // namespace
