/*
 * Loads a member's movie into the UI movie player, lays it over one of two marker nodes and fades
 * it in and out. A caller awaits Load, can ask IsLoaded how it went, and then calls Play. Whether
 * the movie is seen depends on the alpha of the canvas group, which Pause and Resume leave alone.
 */
#include "result/view/ResultMemberMovieUnit.h"

#include "controls/movie/IUiMovieComponent.h"
#include "controls/movie/MovieUtil.h"
#include "controls/movie/UiMovieComponentProvider.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Tween.h"
#include "engine/view/ui/Fade.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Member.h"

COMPONENT(ResultMemberMovieUnit)

Task<> ResultMemberMovieUnit::DownloadMemberMovie(int memberId, std::string_view costume, CancelToken ct)
{
    return MovieUtil::DownloadMovie({MovieUtil::MemberMovieName(memberId, costume)}, std::move(ct));
}

Task<> ResultMemberMovieUnit::Load(int memberId, std::string costume, MemberMoviePosition position, CancelToken ct)
{
    // Cleared first, so that IsLoaded is false while a new movie loads, and stays false for member
    // 0.
    _isLoaded = false;
    if (memberId == 0)
        co_return;
    SetMemberMoviePosition(position, static_cast<float>(Master<MemberMasterAccessor>().Require(memberId).movieOffsetY));
    IUiMovieComponent& player = _uiMovieUnitProvider->GetUiMovieComponent();
    player.Stop();
    player.PrepareMovie(MovieUtil::MemberMovieName(memberId, costume), {.loop = true});
    player.SetAlphaPacking(MovieAlphaPacking::LEFT_RIGHT);
    _isLoaded = co_await player.LoadMovie({}, true, {}, ct);
}

void ResultMemberMovieUnit::SetMemberMoviePosition(MemberMoviePosition position, float offsetY)
{
    const Node& place = position == MemberMoviePosition::Center ? *_moviePositionCenter : *_moviePositionSide;
    Node& movie = _uiMovieUnitProvider->GetNode();
    movie.SetPivot(place.Pivot());
    movie.SetAnchors(place.AnchorMin(), place.AnchorMax());
    movie.SetOffsets(place.OffsetMin(), place.OffsetMax());
    movie.SetRotation(place.Rotation());
    movie.SetScale(place.Scale());
    // Comes last, because the offsets above place the node anew. Each call starts from the marker
    // again, so the shifts of several loads don't add up.
    movie.SetY(movie.Position().y + offsetY);
}

Task<> ResultMemberMovieUnit::Play(bool immediate, CancelToken ct)
{
    // The player starts before the fade, so the movie already moves while it appears.
    Resume();
    if (immediate)
        _movieCanvasGroup->SetAlpha(1);
    else
        co_await Fade(1, ct);
}

Task<> ResultMemberMovieUnit::Stop(CancelToken ct)
{
    // Awaited, so the movie runs on through the half second of the fade and stops when it is no
    // longer seen.
    co_await Fade(0, ct);
    _uiMovieUnitProvider->GetUiMovieComponent().Stop();
}

void ResultMemberMovieUnit::Pause()
{
    _uiMovieUnitProvider->GetUiMovieComponent().Pause();
}

void ResultMemberMovieUnit::Resume()
{
    _uiMovieUnitProvider->GetUiMovieComponent().Play();
}

Task<> ResultMemberMovieUnit::Fade(float alpha, CancelToken ct)
{
    return engine::Fade(*_movieCanvasGroup, alpha, 0.5).Wait(ct);
}
