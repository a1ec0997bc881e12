/*
 * Loads sprites and puts them into images so that overlapping loads of one image cannot overwrite
 * a newer picture with an older one. Into and Put take a numbered turn before they wait, and
 * afterwards set the sprite if the image still exists and their number is still the latest. Get
 * does the loading and knows nothing of images.
 */
#include "controls/sprites/SpriteLoad.h"

#include "engine/view/ui/Image.h"
#include "resources/ResourceManager.h"

using IfMissing = SpriteSource::IfMissing;

namespace
{
/// An image's place in line: the latest load of each image that any load is running for.
class Turn
{
public:
    explicit Turn(const Image* image) : _image(image), _number(++_count) { _latest[image] = _number; }
    Turn(const Turn&) = delete;
    // An older load must leave a newer entry alone. With turns 4 and 5, the end of 4 changes
    // nothing; if 5 ends first, the entry goes and 4 finds itself outdated.
    ~Turn()
    {
        if (IsLatest())
            _latest.erase(_image);
    }
    bool IsLatest() const
    {
        const auto latest = _latest.find(_image);
        return latest != _latest.end() && latest->second == _number;
    }

private:
    inline static long _count = 0;
    inline static std::unordered_map<const Image*, long> _latest;

    const Image* _image;
    const long _number;
};

bool IsAbsent(const SpriteSource& source)
{
    return source.bundle.empty() ||
           (source.ifMissing != IfMissing::Fail && !ResourceManager::IsAssetBundleExists(source.bundle));
}
} // namespace

Task<Sprite> SpriteLoad::Get(SpriteSource source)
{
    if (IsAbsent(source))
        co_return Sprite();
    if (!source.otherBundle.empty() && !ResourceManager::IsAssetBundleExists(source.bundle))
        source.bundle = source.otherBundle;
    const auto sprite =
        !source.asset ? co_await ResourceManager::LoadAssetAsync<Sprite>(source.bundle, source.isNotify, source.ct)
                      : co_await ResourceManager::LoadAssetAsync<Sprite>(source.bundle, *source.asset, source.isNotify,
                                                                         source.ct);
    co_return sprite ? *sprite : Sprite();
}

Task<> SpriteLoad::Into(Ptr<Image> target, SpriteSource source)
{
    if (!target)
        co_return;
    // Taken before the Keep check, so that even a call that loads nothing outdates the loads still
    // running.
    const Turn turn(target);
    if (source.ifMissing == IfMissing::Keep && IsAbsent(source))
        co_return;
    const bool isNativeSize = source.isNativeSize;
    const Sprite sprite = co_await Get(std::move(source));
    if (!target || !turn.IsLatest())
        co_return;
    target->SetSprite(sprite);
    if (isNativeSize)
        target->SetNativeSize();
}

Task<> SpriteLoad::Put(Ptr<Image> target, Task<Sprite> load)
{
    if (!target)
        co_return;
    const Turn turn(target);
    const Sprite sprite = co_await load;
    if (target && turn.IsLatest())
        target->SetSprite(sprite);
}
