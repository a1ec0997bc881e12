#pragma once

#include "engine/base/Node.h"
#include "engine/view/movie/MovieFile.h"

class UiMovieComponent;

/// A movie that fills the screen, with controls that a tap brings and takes away: <use layout="ui/movie_screen"/>.
class MovieScreen final : public Component
{
public:
    /// Fetches the movie and plays it once. When that fails, the controls show, so that the player finds the way out.
    Task<> Play(std::string assetBundleName, MovieAlphaPacking packing, std::function<void()> finished);
    bool IsPlaying() const { return _isPlaying; }
    void ShowControls(bool shows) { _ui->SetActive(shows); }

    void OnClickDisplay() { ShowControls(!_ui->IsActive()); }
    void OnClickPlay();
    void OnClickPause();

    FIELDS(Component, _movie, _ui, _playObject, _pauseObject)

private:
    void SetPlaying(bool isPlaying);

    Ptr<UiMovieComponent> _movie;
    Ptr<Node> _ui;
    Ptr<Node> _playObject;
    Ptr<Node> _pauseObject;
    bool _isPlaying = false;
};
