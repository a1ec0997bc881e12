/*
 * Plays the context's movie with the music paused and leaves when it ends or when the player
 * confirms the skip. Both ways meet in NextScene, where _isLeaving lets only the first one
 * through. The movie may end while the question is still open, so FinishPlay closes the popup
 * before it moves on. The same flag tells Destroyed whether NextScene has already taken care of
 * the music.
 */
#include "ui/movie/FullScreenMovieLayoutSceneController.h"

#include "controls/sound/YarboSoundManager.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Touch.h"
#include "masterdata/tables/Message.h"
#include "rules/TutorialManager.h"
#include "shell/contexts/StoryContexts.h"
#include "shell/page/PageScheduler.h"
#include "shell/page/YarboUiChangeSceneManager.h"
#include "shell/popup/MessagePopup.h"
#include "shell/popup/YarboPopupController.h"
#include "shell/popup/YarboUiPopupManager.h"
#include "shell/screen/YarboResolutionManager.h"
#include "ui/movie/MovieScreen.h"

using FullScreenMovieScheduler = PageScheduler<FullScreenMovieSceneContext, LayoutSceneName::FULL_SCREEN_MOVIE>;
PAGE(FullScreenMovieScheduler)

COMPONENT(FullScreenMovieLayoutSceneController, OnClickClose)

Task<> FullScreenMovieLayoutSceneController::OnCreate()
{
    const auto& context = GetSceneContext<FullScreenMovieSceneContext>();
    YarboSoundManager::Instance().PauseBgm();
    co_await YarboResolutionManager::Instance().SetResolution(context.isLandScape);
    co_await _screen->Play(context.assetBundleName, MovieAlphaPacking::NONE, [this] { FinishPlay(); });
}

void FullScreenMovieLayoutSceneController::Update()
{
    // Back switches between pause and play here instead of leaving the page. It is ignored while a
    // popup is open or the page is on its way out.
    if (!Touch::BackWentDown() || _isLeaving || YarboUiPopupManager::Instance()->GetController()->HasOpen())
        return;
    _screen->IsPlaying() ? _screen->OnClickPause() : _screen->OnClickPlay();
    _screen->OnClickDisplay();
}

Task<> FullScreenMovieLayoutSceneController::OnClickClose()
{
    _question = co_await OpenPopup<MessagePopup>(
        {.title = Message(Msg::COMMON_LABLE_CONFIRM), .message = Message(Msg::COMMON_MOVIE_SKIP)});
    if (co_await _question->WaitForAnswer())
        co_await NextScene();
}

void FullScreenMovieLayoutSceneController::FinishPlay()
{
    _screen->ShowControls(false);
    if (_question) // nothing is left to skip
        _question->Close(false);
    NextScene().Forget();
}

Task<> FullScreenMovieLayoutSceneController::NextScene()
{
    // Without the exchange, a confirmed skip and the movie's end could each start a page change.
    if (!Exists() || std::exchange(_isLeaving, true))
        co_return;
    UpdateTutorialClearTask(TutorialDefine::SKILL_MOVIE).Forget();
    auto& pages = *YarboUiChangeSceneManager::Instance();
    // Without a next page in the context, the player returns to the page before.
    if (const SceneSchedulerPtr next = GetSceneContext<FullScreenMovieSceneContext>().nextScheduler)
        OpenPage(next);
    else
        co_await pages.BackScene();
    YarboSoundManager::Instance().ResumeBgm();

    // A page that cannot be opened leaves this one standing, and the player may try again.
    co_await Until([&] { return pages.IsChangeSceneFinished(); }, DestroyToken());
    // Clearing the flag lets Back and another attempt to leave work again.
    _isLeaving = false;
    _screen->ShowControls(true);
}

void FullScreenMovieLayoutSceneController::Destroyed()
{
    if (!_isLeaving) // an error led elsewhere
        YarboSoundManager::Instance().ResumeBgm();
}
