/*
 * Runs the cut-in shown when an enemy passes from one phase to the next. Init prepares the
 * invisible panels from the enemy's present data and his next stopper. StartSequence then clears
 * the field, plays the scene, and brings the field back together with the new attribute. The two
 * parts of the scene, a movie alone and a movie with a message, load through one path and share
 * _nowMovie and the flag _next, so they have to run one after the other.
 */
#include "api/localsave/LocalSaveSetting.h"
#include "battle/BattleAssets.h"
#include "battle/QuestInGameModelManager.h"
#include "battle/QuestInGameUtil.h"
#include "battleview/QuestInGameViewManager.h"
#include "battleview/cutin/CutInData.h"
#include "battleview/units/QuestEnemy.h"
#include "controls/movie/LightUiMovieComponent.h"
#include "controls/movie/MovieUtil.h"
#include "controls/movie/UiMovieComponent.h"
#include "controls/sound/LoweredMusic.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/base/Guarded.h"
#include "engine/base/Log.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Fade.h"
#include "engine/view/ui/Image.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BaseBattleEnemy.h"
#include "masterdata/tables/Lightmessage.h"
#include "masterdata/tables/Member.h"

class QuestInGameMessageBox final : public Component
{
public:
    Ptr<BaseText> _nameText;
    Ptr<BaseText> _messageText;
    FIELDS(Component, _nameText, _messageText)

    void SetNameText(std::string name) { _nameText->SetText(std::move(name)); }
    void SetMessageText(std::string message) { _messageText->SetText(std::move(message)); }
};
COMPONENT(QuestInGameMessageBox)

/// An enemy between two of his phases, alone on the stage: a movie of him, and then what he has to say. Beside him
/// stands how his attribute changes, and that this ends the turn. A tap moves on.
class StopperCutIn final : public Component, public ICutIn, public ClickHandler
{
public:
    Ptr<CanvasGroup> _movieCanvasGroup;
    Ptr<CanvasGroup> _messageCanvasGroup;
    Ptr<CanvasGroup> _backgroundRect;
    Ptr<UiMovieComponent> _movie;
    Ptr<LightUiMovieComponent> _lightUiMovie;
    Ptr<QuestInGameMessageBox> _messageBox;
    Ptr<Node> _change;
    Ptr<Image> _formerSeal;
    Ptr<Image> _newSeal;
    FIELDS(Component, _movieCanvasGroup, _messageCanvasGroup, _backgroundRect, _movie, _lightUiMovie, _messageBox,
           _change, _formerSeal, _newSeal)

    Task<> Init(Screen screen, Data data, CancelToken) override
    {
        _screen = std::move(screen);
        _enemyView = dynamic_cast<const StopperCutInData&>(*data).enemyView;
        for (CanvasGroup* group : {_movieCanvasGroup.Get(), _messageCanvasGroup.Get(), _backgroundRect.Get()})
            group->SetAlpha(0);
        for (Node* player : {&_movie->GetNode(), &_lightUiMovie->GetNode()})
            MovieUtil::RaiseMember(*player, _enemyView->enemyData().memberId());
        ShowChange(_enemyView->enemyData());
        return {};
    }

    Task<> StartSequence(CancelToken ct) override
    {
        const BaseDTOBattleEnemy& next = _enemyView->enemyData().nextStopper().dtoBattleEnemy;
        co_await ShowField(false, ct);
        try
        {
            co_await PlayScene(&next, ct);
        }
        catch (const Cancelled&)
        {
            // If this sequence's own token was cancelled, this throws again and the field is left
            // as it is. If only something inside the scene was cancelled, it does not throw, and
            // the field comes back below.
            ct.ThrowIfCancelled();
        }
        catch (const std::exception&) // the field has to come back all the same
        {
            LogEnd("The cut-in between two phases", std::current_exception());
        }
        // The unit takes on its new attribute while the field returns, and the sequence ends only
        // when both are done.
        co_await WhenAll(_enemyView->statusUnit().SetAttribute(AttributeType(next.attribute), Pace::Smooth, false, ct),
                         ShowField(true, ct));
    }

    void OnPointerClick(const PointerEvent&) override { _next = _wasTapped = true; }

private:
    void ShowChange(const EnemyData& enemy)
    {
        const int former = enemy.dtoBattleEnemy().attribute, next = enemy.nextStopper().dtoBattleEnemy.attribute;
        // With equal attributes the whole mark stays hidden. The seals load regardless and are not
        // waited for, so the sequence can begin before they arrive.
        _change->SetActive(former != next);
        SpriteLoader::card.LoadCardAttributeImage(former, _formerSeal).Forget();
        SpriteLoader::card.LoadCardAttributeImage(next, _newSeal).Forget();
    }

    Task<> ShowField(bool visible, CancelToken ct)
    {
        ct.ThrowIfCancelled();
        co_await WhenAll(_screen->ShowCards(visible, Pace::Smooth, ct), _screen->ShowEnemies(visible, Pace::Smooth, ct),
                         Fade(*_backgroundRect, visible ? 0 : 1).Wait(ct));
    }

    Task<> PlayScene(const BaseDTOBattleEnemy* next, CancelToken ct)
    {
        const auto pathOf = [&](std::string_view name)
        { return BattleAssets::MemberMoviePath(next->memberId, "l", name); };
        std::string text = next->stopperText;
        std::string costume = next->costume;
        // With full movies the stopper movie plays first and the line follows. In light mode that
        // movie is left out, and a matching light message supplies both text and costume; without
        // a match the stopper's own remain.
        if (QuestInGameUtil::IsValidText(next->stopperMovie))
        {
            if (!LocalSaveSetting::Instance().isMovieLightWeight)
                co_await PlayMovie(pathOf(next->stopperMovie), ct);
            else if (const DTOLightmessage* line = FindLightMessage(*next))
                std::tie(text, costume) = std::tie(line->message, line->expression);
        }
        if (QuestInGameUtil::IsValidText(text))
            co_await PlayMovieWithMessage(pathOf(costume), text, ct);
    }

    static const DTOLightmessage* FindLightMessage(const BaseDTOBattleEnemy& enemy)
    {
        try
        {
            return Master<LightmessageMasterAccessor>().Find(enemy.memberId, enemy.stopperMovie);
        }
        catch (const std::runtime_error&)
        {
            return nullptr; // the enemy's own line will do
        }
    }

    void SwitchUiMovieComponent(const std::string& moviePath)
    {
        // The light player is used only if the setting asks for it and it can load this very path;
        // otherwise the full player takes over, even in light mode.
        const bool isLight =
            LocalSaveSetting::Instance().isMovieLightWeight && LightUiMovieComponent::CheckLoadable(moviePath);
        IUiMovieComponent* other = _lightUiMovie;
        IUiMovieComponent* chosen = _movie;
        if (isLight)
            std::swap(chosen, other);
        // The player that was not chosen is closed and hidden whichever of them ran last, so two
        // parts in a row may use different players.
        other->CloseMedia();
        other->GetNode().SetActive(false);
        chosen->GetNode().SetActive(true);
        _nowMovie = chosen;
        _lightUiMovie->SetDuration(3.5f);
    }

    Task<bool> LoadMovie(std::string moviePath, bool loop, CancelToken ct)
    {
        SwitchUiMovieComponent(moviePath);
        _nowMovie->PrepareMovie(moviePath, {.loop = loop});
        _nowMovie->SetAlphaPacking(MovieAlphaPacking::LEFT_RIGHT);
        // For a movie that plays once, the callback marks the part as over. A looping one leaves
        // _next alone, so that only a tap or auto play ends it.
        const bool isLoaded = co_await _nowMovie->LoadMovie([this, loop] { _next |= !loop; }, true, {}, ct);
        // Checked before the result, so that a cancelled load ends the sequence instead of being
        // logged as a failed one.
        ct.ThrowIfCancelled();
        if (!isLoaded)
            LogWarning("Failed to load the cut in movie. {}", moviePath);
        co_return isLoaded;
    }

    Task<> PlayMovie(std::string moviePath, CancelToken ct)
    {
        if (!co_await LoadMovie(std::move(moviePath), false, ct))
            co_return;
        {
            // Its scope is the time of lowered music: the destructor puts the volume back at once
            // even if a wait below throws. Normally Restore has already raised it smoothly before
            // the movie fades out.
            LoweredMusic music;
            _nowMovie->Play();
            // Cleared after loading, so that a tap made during the load does not skip the movie.
            // _wasTapped is not cleared and keeps that tap for the message part.
            _next = false;
            co_await Fade(*_movieCanvasGroup, 1).Wait(ct);
            co_await Until([this] { return _next || !_nowMovie->IsPlaying(); }, ct);
            co_await music.Restore().Wait(ct);
        }
        co_await Fade(*_movieCanvasGroup, 0).Wait(ct);
        _nowMovie->Stop();
    }

    Task<> PlayMovieWithMessage(std::string moviePath, std::string message, CancelToken ct)
    {
        if (!co_await LoadMovie(std::move(moviePath), true, ct))
            co_return;
        _nowMovie->Play();
        _next = false;
        _messageBox->SetNameText(Master<MemberMasterAccessor>().Require(_enemyView->enemyData().memberId()).name);
        _messageBox->SetMessageText(std::move(message));
        Tween appearing = FadeBoth(1);

        // Auto play leaves two seconds for the line at any speed, unless the player has shown that they are in a hurry.
        const double readUntil = Clock::Now(TimeKind::Real) + (_screen->model().isAutoPlay() ? 2 : 0);
        // With auto play on at second 10.0, readUntil is 12.0, and the fade-in counts towards
        // those two seconds. Without it, readUntil is already reached, so switching auto play on
        // while the message stands ends the wait at once.
        const auto isRead = [&] { return _wasTapped || Clock::Now(TimeKind::Real) >= readUntil; };
        co_await Until([&] { return _next || (_screen->model().isAutoPlay() && isRead()); }, ct);
        // A tap may come during the fade-in; without this, two sequences would drive the same
        // alphas against each other.
        appearing.Kill();
        co_await FadeBoth(0).Wait(ct);
    }

    Tween FadeBoth(float alpha)
    {
        return Sequence().Then(Fade(*_movieCanvasGroup, alpha)).Then(Fade(*_messageCanvasGroup, alpha)).SetOwner(*this);
    }

    Screen _screen;
    Ptr<QuestEnemy> _enemyView;
    Ptr<IUiMovieComponent> _nowMovie;
    bool _next = false; // the part that runs is over
    bool _wasTapped = false;
};
COMPONENT(StopperCutIn)
