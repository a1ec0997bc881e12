/*
 * Stands in for a movie player with a still picture and a timer. LoadMovie takes the member and
 * expression out of the prepared bundle name, looks the picture up in the light table and loads
 * it. Play then shows it and waits for _duration before it reports the end, so PrepareMovie must
 * come before LoadMovie, and LoadMovie before Play.
 */
#include "controls/movie/LightUiMovieComponent.h"

#include "controls/image/BaseAsyncImage.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Image.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Light.h"

#include <charconv>
#include <ranges>

COMPONENT(LightUiMovieComponent)

namespace
{

constexpr const char* MEMBER_IMAGE_PATH = "misc/textures/103_story/member/{}/{}_png";
constexpr const char* MEMBER_DEFAULT_EXPRESSION = "1_a";

struct MemberMovie
{
    int memberId = 0;
    const DTOLight* picture = nullptr;
};

/// Reads "raw/movie/101/l/happy_mp4".
std::optional<MemberMovie> FindMemberMovie(std::string_view assetBundleName)
{
    std::vector<std::string_view> steps;
    for (const auto step : std::views::split(assetBundleName, '/'))
        steps.emplace_back(step);
    // The example splits into five steps: step 2 gives member 101, step 4 gives "happy" once its
    // ending is cut off.
    if (steps.size() < 5 || steps[0] != "raw" || steps[1] != "movie")
        return std::nullopt;
    MemberMovie movie;
    const auto [end, failure] = std::from_chars(steps[2].begin(), steps[2].end(), movie.memberId);
    // The whole step must be a number: "101x" stops the parser before the end and is refused.
    if (failure != std::errc() || end != steps[2].end())
        return std::nullopt;

    std::string_view expression = steps[4];
    if (expression.ends_with("_mp4"))
        expression.remove_suffix(4);
    const auto& rows = Master<LightMasterAccessor>().All();
    // Without a matching row the picture stays null, yet the member is still returned.
    if (const auto row = std::ranges::find(rows, expression, &DTOLight::expression); row != rows.end())
        movie.picture = &*row;
    return movie;
}

} // namespace

bool LightUiMovieComponent::CheckLoadable(std::string_view assetBundleName)
{
    // Stricter than LoadMovie, which makes do with the default expression when the row is missing.
    const auto movie = FindMemberMovie(assetBundleName);
    return movie && movie->picture;
}

void LightUiMovieComponent::PrepareMovie(std::string assetBundleName, MovieOptions options)
{
    _assetBundleName = std::move(assetBundleName);
    _isLooping = options.loop;
}

Task<bool> LightUiMovieComponent::LoadMovie(Action finishedPlaying, bool, Action, CancelToken ct)
{
    // Undoes the hiding by an earlier CloseMedia.
    EnablePicture(true);
    const auto movie = FindMemberMovie(_assetBundleName);
    if (!movie)
        co_return false;
    const bool hasPicture = movie->picture && !movie->picture->image.empty();
    const std::string picture = hasPicture ? movie->picture->image : MEMBER_DEFAULT_EXPRESSION;
    co_await _image->Load(fmt::format(MEMBER_IMAGE_PATH, movie->memberId, picture), std::move(ct));

    // Called through a copy, so that the callback may replace the field while it runs.
    if (const Action ready = callBackFirstFrameReady)
        ready();
    _finishedPlaying = std::move(finishedPlaying);
    co_return true;
}

void LightUiMovieComponent::CloseMedia()
{
    EnablePicture(false);
}

void LightUiMovieComponent::EnablePicture(bool isEnabled)
{
    if (_image && _image->GetImage())
        _image->GetImage()->SetEnabled(isEnabled);
}

Task<> LightUiMovieComponent::DecodingMovieList(std::vector<std::string>, CancelToken ct)
{
    co_await Delay(0.001, std::move(ct));
}

void LightUiMovieComponent::Play()
{
    SetActiveDisplay(true);
    // A second Play ends the wait of the first, so that two timers do not run side by side. The
    // new source hangs on the component's own token.
    _playDummyTokenSource.Cancel();
    _playDummyTokenSource = CancelSource{DestroyToken()};
    PlayDummy(_playDummyTokenSource.Token()).Forget();
}

Task<> LightUiMovieComponent::PlayDummy(CancelToken ct)
{
    if (_duration > 0)
    {
        _isPlaying = true;
        // Rounded to whole milliseconds: 1.2346 seconds become 1.235.
        co_await Delay(std::nearbyint(_duration * 1000.0) / 1000, std::move(ct));
    }
    // A loop goes on counting as playing after its one wait.
    if (!_isLooping)
        _isPlaying = false;
    // Emptied before the call: the end is reported once per load, and a callback set meanwhile is
    // kept.
    if (const Action finished = std::exchange(_finishedPlaying, {}))
        finished();
}

void LightUiMovieComponent::SetActiveDisplay(bool isActive)
{
    _image->GetNode().SetActive(isActive);
}

bool LightUiMovieComponent::GetActiveDisplay() const
{
    return _image->GetNode().IsActive();
}
