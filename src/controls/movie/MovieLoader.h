#pragma once

#include "controls/movie/UiMovieComponent.h"

/// The moving photos of cards.
struct MovieLoader
{
    static Task<bool> LoadMotionPhotoMovie(const std::string& fileName, UiMovieComponent& uiMovieComponent, bool loop,
                                           bool autoPlay, MovieAlphaPacking alphaPacking,
                                           std::function<void()> finishPlaying)
    {
        uiMovieComponent.PrepareMovie("raw/movie/card/" + fileName + "_mp4", {.loop = loop, .autoPlay = autoPlay});
        uiMovieComponent.SetAlphaPacking(alphaPacking);
        return uiMovieComponent.LoadMovie(std::move(finishPlaying));
    }

    /// No table says which photo belongs to a card, so there is nothing to load.
    static Task<> LoadMotionPhotoMovie(int cardId, int exceed, UiMovieComponent& uiMovieComponent, bool loop,
                                       bool autoPlay, MovieAlphaPacking alphaPacking,
                                       std::function<void()> finishPlaying)
    {
        return {};
    }
};
