/*
 * Plays a card skill's cut-in in one or two parts that share the flag _isEnd. Init takes the data
 * and loads the picture while the animator is held still; StartSequence then runs the card part
 * and, in the movie cut-in, the movie part after it. A tap, the animation's end and the player's
 * callback set the flag, and each part clears it before it waits. Init has to come first, since it
 * fills the data and sets the callbacks that StartSequence relies on.
 */
#include "battle/QuestInGameModelManager.h"
#include "battleview/QuestInGameViewManager.h"
#include "battleview/cutin/CutInData.h"
#include "controls/animation/AnimationController.h"
#include "controls/movie/UiMovieComponent.h"
#include "controls/sound/LoweredMusic.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/base/Log.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/CanvasGroup.h"
#include "engine/view/ui/ClipRect.h"
#include "engine/view/ui/Image.h"
#include "engine/view/ui/Touch.h"

/// The card's picture with the skill's name and a voice. A tap ends it.
class CardSkillImageCutIn : public Component, public ICutIn, public ClickHandler
{
public:
    Ptr<CanvasGroup> _imageCanvasGroup;
    Ptr<BaseText> _skillNameText;
    Ptr<Image> _image;
    Ptr<AnimationController> _animationController;
    FIELDS(Component, _imageCanvasGroup, _skillNameText, _image, _animationController)

    Task<> Init(Screen screen, Data data, CancelToken ct) override
    {
        // The cast is to a reference, so data of another kind throw std::bad_cast. The cut-in's
        // data are copied and need not outlive this call.
        _data = dynamic_cast<const CardSkillCutInData&>(*data).cutIn;
        _playVoice = !screen->model().noSkillVoice() && !_data.voiceId.empty();
        // Held still until the card part starts, so that the animation does not run on while the
        // picture loads.
        _animationController->GetAnimator().SetEnabled(false);
        _animationController->endCallback = [this] { _isEnd = true; };
        _imageCanvasGroup->SetAlpha(0);
        _skillNameText->SetText(_data.skill->name);
        return SpriteLoader::card.LoadCardImage(_data.imageId, CardSizeType::L, _image, true, std::move(ct));
    }

    Task<> StartSequence(CancelToken ct) override { return PlayImageCutIn(std::move(ct)); }

    void OnPointerClick(const PointerEvent&) override { _isEnd = true; }

protected:
    Task<> PlayImageCutIn(CancelToken ct)
    {
        // Cleared here because a tap may have come while the picture was loading; it would end the
        // card at once.
        _isEnd = false;
        _animationController->GetAnimator().SetEnabled(true);
        _imageCanvasGroup->SetAlpha(1);
        if (_playVoice)
            YarboSoundManager::Instance().PlayVoice(_data.voiceId);
        co_await Until([this] { return _isEnd; }, ct);
        _imageCanvasGroup->SetAlpha(0);
    }

    CardSkillCutIn _data;
    bool _isEnd = false; // of the part that runs

private:
    bool _playVoice = false;
};
COMPONENT(CardSkillImageCutIn)

/// The same, and then the skill's movie, for which it takes a second tap. One that cannot be loaded is left out. The
/// frame closes before the movie's end when the card has gone out by itself; after a tap the movie is shown whole.
class CardSkillMovieCutIn final : public CardSkillImageCutIn
{
public:
    Ptr<UiMovieComponent> _movie;
    Ptr<ClipRect> _movieMask;
    FIELDS(CardSkillImageCutIn, _movie, _movieMask)

    Task<> Init(Screen screen, Data data, CancelToken ct) override
    {
        co_await CardSkillImageCutIn::Init(screen, std::move(data), ct);
        Keep(_animationController->customTriggerSubject.Subscribe(
            [this](const std::string& trigger)
            {
                // Sets both flags: _isEnd lets the card part finish, and _isCardOut later allows
                // the frame to close early. A tap sets only the first.
                if (trigger == "CardOutEnd")
                    _isEnd = _isCardOut = true;
            }));
        // The task is kept instead of awaited, so that the card can be shown before the movie is
        // ready.
        if (!screen->model().noSkillMovie())
            _loadTask = LoadMovie(ct);
    }

    Task<> StartSequence(CancelToken ct) override
    {
        co_await PlayImageCutIn(ct);
        if (!_loadTask)
            co_return;
        if (co_await *_loadTask)
            co_await PlayMovieCutIn(ct);
        else
            LogWarning("Failed to load the cut in movie. {}", _data.moviePath);
    }

private:
    Task<bool> LoadMovie(CancelToken ct)
    {
        const auto end = [this] { _isEnd = true; }; // the player ends with this
        _movie->PrepareMovie(_data.moviePath);
        return _movie->LoadMovie(end, true, {}, std::move(ct));
    }

    Task<> PlayMovieCutIn(CancelToken ct)
    {
        ct.ThrowIfCancelled();
        FitMask();
        Animator& animator = _animationController->GetAnimator();
        // Leaves room for both clips: a movie of 5 seconds with clips of 0.5 and 0.7 seconds gets
        // 3.8. If the clips are longer than the movie this is negative, and a card that went out
        // by itself lets the frame close at once.
        const double outTriggerTime =
            _movie->GetDuration() - animator.LengthOf("movie_in") - animator.LengthOf("movie_out");

        LoweredMusic music;
        // The card part has left the flag set, which would end the movie before it is seen.
        _isEnd = false;
        animator.Play("movie_in");
        _movie->Play();
        const auto isOver = [this] { return _isEnd || !_movie->IsPlaying(); };
        const auto closes = [&] { return _isCardOut && _movie->GetCurrentTime() >= outTriggerTime; };
        co_await Until([&] { return isOver() || closes(); }, ct);
        // Only the closing time ends the wait above with the movie still running. After a tap or
        // the movie's end there is nothing left to close.
        if (!isOver())
        {
            animator.Play("movie_out");
            music.Restore();
            co_await Until(isOver, ct);
        }
        _movie->Stop();
    }

    /// To the width that the movie has at the mask's height.
    void FitMask()
    {
        const MediaPlayer& player = _movie->GetMediaPlayer();
        const Vec2 size = _movieMask->GetNode().Size();
        // A mask of 500 by 270 with a video of 1920 by 1080 gives a width of 480, and so 10 on
        // each side. The lower bound of 1 avoids a division by zero while the height is still 0.
        const float pad = (size.x - size.y / std::max(1, player.GetVideoHeight()) * player.GetVideoWidth()) * 0.5f;
        _movieMask->SetPadding({.left = pad, .right = pad});
    }

    std::optional<Task<bool>> _loadTask; // none at the highest speed
    bool _isCardOut = false;
};
COMPONENT(CardSkillMovieCutIn)
