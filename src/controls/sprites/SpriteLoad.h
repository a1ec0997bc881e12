#pragma once

#include "engine/base/Task.h"
#include "engine/view/draw/Sprite.h"

namespace engine
{
class Image;
}

/// Where a picture lies, and how it goes into an image.
struct SpriteSource
{
    enum class IfMissing
    {
        Fail,
        Keep,  // the image keeps what it shows
        Clear, // the image shows nothing
    };

    std::string bundle;                    // empty: there is no picture
    std::optional<std::string> asset = {}; // in an atlas; otherwise the bundle's only picture
    std::string otherBundle = {};          // when the catalog does not list the first one
    IfMissing ifMissing = IfMissing::Fail; // from the catalog
    bool isNativeSize = false;             // the image takes the picture's size
    bool isNotify = true;                  // a download is shown to the player
    CancelToken ct = {};
};

/// Every picture of the game goes this way.
struct SpriteLoad
{
    /// Empty when the catalog or the atlas has no such picture and that is allowed.
    static Task<Sprite> Get(SpriteSource source);

    /// Of several loads into one image, the one that was asked for last counts, whenever the others come to an end.
    static Task<> Into(Ptr<Image> target, SpriteSource source);
    /// The same for a picture that the caller is loading.
    static Task<> Put(Ptr<Image> target, Task<Sprite> load);
};
