#pragma once

#include "controls/movie/IUiMovieComponent.h"

class BaseAsyncImage;

/// For players who chose light movies: shows a still picture in place of a member's movie, and pretends to play it.
class LightUiMovieComponent final : public IUiMovieComponent
{
public:
    /// Whether it is a member's movie for which the table has a picture.
    static bool CheckLoadable(std::string_view assetBundleName);

    void PrepareMovie(std::string assetBundleName, MovieOptions options = {}) override;
    /// False for any movie but a member's.
    Task<bool> LoadMovie(Action finishedPlaying = {}, bool doDecoding = true, Action error = {},
                         CancelToken ct = {}) override;
    void CloseMedia() override;

    using IUiMovieComponent::DecodingMovieList;
    Task<> DecodingMovieList(std::vector<std::string> moviePathList, CancelToken ct = {}) override;

    void Play() override;
    bool IsPlaying() const override { return _isPlaying; }
    bool IsLooping() const override { return _isLooping; }
    double GetDuration() const override { return _duration; }
    void SetDuration(float value) { _duration = value; }

    void SetActiveDisplay(bool isActive) override;
    bool GetActiveDisplay() const override;

    FIELDS(IUiMovieComponent, _image, _duration)

private:
    Task<> PlayDummy(CancelToken ct);
    void EnablePicture(bool isEnabled);

    Ptr<BaseAsyncImage> _image;
    float _duration = 0; // seconds

    std::string _assetBundleName;
    Action _finishedPlaying;
    bool _isPlaying = false;
    bool _isLooping = false;
    CancelSource _playDummyTokenSource;
};
