/*
 * Builds two shorthands on the virtual methods that the players implement.
 */
#include "controls/movie/IUiMovieComponent.h"

#include "engine/base/ComponentClass.h"

COMPONENT(IUiMovieComponent)

Task<bool> IUiMovieComponent::PlayLoop(std::string assetBundleName, CancelToken ct)
{
    // Preparation must precede LoadMovie, which takes no name itself. With autoPlay set, no call
    // of Play follows.
    PrepareMovie(std::move(assetBundleName), {.loop = true, .autoPlay = true});
    SetAlphaPacking(MovieAlphaPacking::LEFT_RIGHT);
    return LoadMovie({}, true, {}, std::move(ct));
}

Task<> IUiMovieComponent::DecodingMovieList(const std::vector<std::vector<std::string>>& moviePathList, CancelToken ct)
{
    std::vector<std::string> all;
    for (const std::vector<std::string>& some : moviePathList)
        all.insert(all.end(), some.begin(), some.end());
    // One flat list lets a single call handle the groups together.
    return DecodingMovieList(std::move(all), std::move(ct));
}
