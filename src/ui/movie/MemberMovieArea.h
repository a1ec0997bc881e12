#pragma once

#include "controls/movie/IUiMovieComponent.h"

class MemberMessage;
class UiMovieComponentProvider;

/// A member with what he says: <use layout="ui/member_movie_area"/>. A voice "0" is none.
class MemberMovieArea final : public Component
{
public:
    IUiMovieComponent& GetMovie() const;

    Task<> Play(int memberId, std::string movieName, std::string message, std::string voice);
    /// Without the message box.
    Task<> Play(int memberId, std::string movieName, std::string voice);

    Task<> InitializeMovie(std::string moviePath, std::function<void()> movieEnd = {});
    void ResetOffsetY();
    /// Shows the movie from its start.
    void SetSeek();
    void CloseMedia();

    FIELDS(Component, _moviePathFormat, _movieProvider, _movieRootRectTransform, _message)

private:
    CancelToken BeginPlay();

    std::string _moviePathFormat = "raw/movie/{0}/l/{1}_mp4";
    Ptr<UiMovieComponentProvider> _movieProvider;
    Ptr<Node> _movieRootRectTransform;
    Ptr<MemberMessage> _message;
    CancelSource _play;
};
