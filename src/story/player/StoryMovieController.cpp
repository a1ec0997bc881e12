/*
 * Plays a row's movie and, in a second component, its music, sound and voice. PlayStory keeps the
 * row in _row, which stays set until Next clears it. The end of the movie, a failed opening and a
 * confirmed skip all go through Next, so whichever comes first ends the row and the later ones
 * find _row changed.
 */
#include "story/player/StoryMovieController.h"

#include "controls/movie/UiMovieComponent.h"
#include "controls/sound/SoundManager.h"
#include "controls/sound/YarboSoundManager.h"
#include "engine/base/ComponentClass.h"
#include "resources/ResourceManager.h"
#include "shell/popup/MessagePopup.h"
#include "story/player/StoryController.h"
#include "story/script/StoryScript.h"

COMPONENT(StoryMovieController, OnClickShowSkip, ShowMovieSkipPopup)

/// Music, a sound and a voice; an empty cell leaves what sounds.
class StorySoundController final : public BaseStoryController
{
public:
    Task<> PlayStory(const StoryData& row) override
    {
        auto& sounds = YarboSoundManager::Instance();
        if (IsThere("bgm", row.bgm))
            sounds.PlayBgm(row.bgm);
        if (IsThere("se", row.se))
            sounds.PlaySe(row.se);
        if (IsThere("voice", row.voice))
            sounds.PlayVoice(row.voice);
        return {};
    }

private:
    // A name without an asset bundle is passed over just as an empty cell is, so what sounds goes
    // on.
    static bool IsThere(std::string_view folder, const std::string& name)
    {
        return !name.empty() && ResourceManager::IsAssetBundleExists(StoryUtil::GetAssetAudioPath(folder, name));
    }
};
COMPONENT(StorySoundController)

Task<> StoryMovieController::PlayStory(const StoryData& row)
{
    if (row.movie.empty())
        co_return;
    _row = &row;
    _startTime = Clock::Now(TimeKind::Game);
    ShowButton(true);

    const std::string name = StoryUtil::GetBgAssetBundleName(row.movie);
    _currentMovie->PrepareMovie(name);
    const bool isOpen = ResourceManager::IsAssetBundleExists(name) &&
                        co_await _currentMovie->LoadMovie([this, &row] { Next(&row); }, true, {}, DestroyToken());
    if (!isOpen)
        Next(&row);
    else if (_row == &row)
    {
        // Reached only if the row is still current after loading. Had it ended meanwhile, Next
        // would already have resumed the music, and a pause now would stay.
        YarboSoundManager::Instance().PauseBgm();
        _currentMovie->SetActiveDisplay(true);
        _currentMovie->Play();
    }
}

void StoryMovieController::Next(const StoryData* row)
{
    // Lets a row end only once: null, or a row that is already over, does nothing.
    if (!row || row != _row)
        return;
    _row = nullptr;
    if (_question) // nothing is left to skip
        _question->Close(false);
    _currentMovie->Stop();
    ShowButton(false);
    YarboSoundManager::Instance().ResumeBgm();
    // A row with a choice is not followed from here, even when its movie is over.
    if (row->choice.empty())
        _controller->NextMessage(row);
}

void StoryMovieController::ShowButton(bool active)
{
    _currentMovie->SetActiveDisplay(false);
    _background->SetActive(active);
    _skip->SetActive(false);
}

void StoryMovieController::OnClickShowSkip()
{
    if (Clock::Now(TimeKind::Game) - _startTime >= DELAY_TIME)
        _skip->SetActive(!_skip->IsActive());
}

Task<> StoryMovieController::ShowMovieSkipPopup()
{
    // Kept across both waits, so that a late yes names the old row and Next turns it down.
    const StoryData* row = _row;
    _question = co_await OpenPopup<MessagePopup>(
        {.title = Message(Msg::COMMON_LABLE_CONFIRM), .message = Message(Msg::COMMON_MOVIE_SKIP)});
    if (_row != row) // the movie has ended while the question was being opened
        _question->Close(false);
    if (co_await _question->WaitForAnswer())
        Next(row);
}
