#pragma once

#include "engine/base/Node.h"

namespace engine
{
class MediaPlayer;
class MovieDisplay;
} // namespace engine

struct SphereMovieUIViewContext
{
    Vec3 rotate;
};

/// A movie that was filmed all around. It is shown flat: its display holds the whole panorama, and turning slides that
/// behind the unit's window.
class SphereMovieUnit final : public Component
{
public:
    std::function<void()> finishPlay;

    Task<> Play(CancelToken ct = {});
    /// Turns further by so many degrees: around the axis that runs across, the upright one, and the line of sight.
    void SetRotate(float x, float y, float z);
    void FinishPlay();
    void Close();

    FIELDS(Component, _mediaPlayer, _display, _tempPathRoot, _assetBundleName)

private:
    Ptr<MediaPlayer> _mediaPlayer;
    Ptr<MovieDisplay> _display;
    std::string _tempPathRoot = "default";
    std::string _assetBundleName = "raw/movie/verification/360_test_mp4";
    Vec3 _rotation;
};
