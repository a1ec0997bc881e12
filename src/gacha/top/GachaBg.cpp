/*
 * Loads the background of a gacha and swaps it in for the old one. SetGachaBg downloads the skill
 * movies if the gacha has some, loads the matching layout or a fallback, and replaces the children
 * of its node. If the new layout has a movie player, that is started and left to run by itself.
 * Loading takes time and calls can overlap, so a request number decides which call may do the
 * swap.
 */
#include "gacha/top/GachaBg.h"

#include "controls/animation/AnimationController.h"
#include "controls/movie/UiMovieComponent.h"
#include "engine/base/Animator.h"
#include "engine/base/Layout.h"
#include "masterdata/Cells.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Gacha.h"
#include "resources/ResourceManager.h"

namespace
{

constexpr int fallbackGachaId = 10001;

std::vector<std::string> MoviesOf(int gachaId)
{
    std::vector<std::string> movies;
    const std::string& names = Master<GachaMasterAccessor>().Require(gachaId).topMovieName;
    // Without names the list stays empty, which also makes SetGachaBg pick the "basic" layout.
    if (!names.empty())
        for (const auto& name : Cells::Split(names, '|'))
            movies.push_back(fmt::format("raw/movie/ingame/skillcutin/{}_mp4", name));
    return movies;
}

/// One that does not come is skipped when its turn comes.
Task<> DownloadMovies(std::vector<std::string> movies)
{
    try
    {
        // A failed download must not keep the layout from loading, so the error ends here as a
        // warning.
        co_await ResourceManager::DownloadAsset(std::move(movies));
    }
    catch (const std::runtime_error& error)
    {
        LogWarning("the movies of a background did not come: {}", error.what());
    }
}

/// Null when it cannot be loaded.
Task<std::shared_ptr<const Layout>> LoadAsset(std::string kind, int gachaId)
{
    // The id is both folder and file name: "basic" and 10001 give
    // misc/animations/gacha/top/basic/10001/10001_prefab.
    const std::string path = fmt::format("misc/animations/gacha/top/{0}/{1}/{1}_prefab", kind, gachaId);
    try
    {
        co_return co_await ResourceManager::LoadAssetAsync<Layout>(path);
    }
    catch (const std::runtime_error& error)
    {
        LogWarning("no background {}: {}", path, error.what());
        co_return nullptr;
    }
}

} // namespace

/// Plays the skill movies of a gacha one after the other, and shows its card after the last.
class GachaBgSkillMovieComponent final : public Component
{
public:
    Ptr<AnimationController> _skillMovieAnimationController;
    Ptr<UiMovieComponent> _uiMovie;
    bool _showMovieFirst = true;
    float offSetEndTime = 0.15f; // the frame begins to leave so long before a movie's end
    FIELDS(Component, _skillMovieAnimationController, _uiMovie, _showMovieFirst, offSetEndTime)

    Task<> ShowSkillMovieAnimation(int gachaId)
    {
        const std::vector<std::string> movies = MoviesOf(gachaId);
        _uiMovie->SetTempPathRoot(fmt::format("gacha_movie_{}", gachaId));
        if (!_showMovieFirst)
            co_await Play("photo_card");
        // Repeats the whole series as long as a pass has played at least one movie. With an empty
        // list, or when no movie loads, one pass ends it and the card loop below takes over.
        for (bool hasPlayed = true; hasPlayed;)
        {
            hasPlayed = false;
            for (std::size_t i = 0; i < movies.size(); ++i)
            {
                _uiMovie->PrepareMovie(movies[i], {.loop = true, .autoPlay = true});
                if (!co_await _uiMovie->LoadMovie({}, true, {}, DestroyToken()))
                    continue;
                // Chosen by what has played in this pass, not by index: if the first movie fails
                // to load, the second enters with "photo_skill_in1".
                _skillMovieAnimationController->GetAnimator().Play(hasPlayed ? "photo_skill_in2" : "photo_skill_in1");
                hasPlayed = true;
                // A movie of 10 seconds is left after 9.85. It is set to loop, so it still has
                // pictures if the leaving animation takes longer than the rest.
                co_await Delay(_uiMovie->GetDuration() - offSetEndTime, DestroyToken());
                co_await Play(i + 1 == movies.size() ? "photo_skill_out1" : "photo_skill_out2");
            }
            _uiMovie->Stop();
            co_await Play("photo_card");
        }
        while (true) // no movie can be played, and the card leaves at the end of its state
            co_await Play("photo_card");
    }

private:
    Task<> Play(std::string_view state)
    {
        // The state has to be started before its end can be waited for.
        _skillMovieAnimationController->GetAnimator().Play(state);
        return _skillMovieAnimationController->WaitForEnd();
    }
};
COMPONENT(GachaBgSkillMovieComponent)

COMPONENT(GachaBgComponent)

Task<> GachaBgComponent::SetGachaBg(int gachaId)
{
    // The id is stored before the first wait, so a second call for the same gacha returns at once
    // even while the first is still loading.
    if (std::exchange(_currentGachaId, gachaId) == gachaId)
        co_return;
    const int request = ++_request;

    const std::vector<std::string> movies = MoviesOf(gachaId);
    if (!movies.empty())
        co_await DownloadMovies(movies);
    auto layout = co_await LoadAsset(movies.empty() ? "basic" : "skillmovie", gachaId);
    if (!layout)
        layout = co_await LoadAsset("basic", fallbackGachaId);
    // Checked after the last wait and before anything is destroyed: an overtaken call, or one
    // without a layout, leaves the old background alone.
    if (!layout || request != _request || !Exists())
        co_return;

    GetNode().DestroyChildren();
    // The player loops without end, so it is not awaited; otherwise SetGachaBg would not finish.
    if (auto* player = layout->Instantiate(GetNode()).Get<GachaBgSkillMovieComponent>())
        player->ShowSkillMovieAnimation(gachaId).Forget();
}
