#pragma once

#include "engine/base/Node.h"

class UiMovieComponentProvider;
namespace engine
{
class CanvasGroup;
}

/// The member on a result page or in one of its views; unseen until he plays.
class ResultMemberMovieUnit : public Component
{
public:
    enum class MemberMoviePosition
    {
        Side, // beside the contents
        Center,
    };

    Ptr<CanvasGroup> _movieCanvasGroup;
    Ptr<UiMovieComponentProvider> _uiMovieUnitProvider;
    Ptr<Node> _moviePositionSide;
    Ptr<Node> _moviePositionCenter;
    FIELDS(Component, _movieCanvasGroup, _uiMovieUnitProvider, _moviePositionSide, _moviePositionCenter)

    static Task<> DownloadMemberMovie(int memberId, std::string_view costume, CancelToken ct = {});

    /// Nothing for member 0. A movie that cannot be loaded is no failure: nothing shows.
    Task<> Load(int memberId, std::string costume, MemberMoviePosition position, CancelToken ct = {});
    bool IsLoaded() const { return _isLoaded; }
    Task<> Play(bool immediate, CancelToken ct = {});
    /// Fades out first.
    Task<> Stop(CancelToken ct = {});
    void Pause();
    void Resume();

private:
    void SetMemberMoviePosition(MemberMoviePosition position, float offsetY);
    Task<> Fade(float alpha, CancelToken ct);

    bool _isLoaded = false;
};
