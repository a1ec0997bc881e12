/*
 * Loads a picture into an image and covers the wait. Every Load overload ends in Run, which
 * cancels the load before it, starts the new one and, beside it, a short timer that brings up the
 * ring if the load is still going. When the load ends, EndLoading takes the ring away and fades
 * the picture in if it has changed. The two coroutines share _isLoading and the token of the
 * current load.
 */
#include "controls/image/BaseAsyncImage.h"

#include "controls/sprites/SpriteLoad.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Fade.h"
#include "engine/view/ui/Image.h"

#include <numbers>

COMPONENT(BaseAsyncImage)

namespace
{

constexpr double RING_DELAY = 0.1;
constexpr double FADE_IN_TIME = 0.25;
constexpr float RING_RADIUS = 38.2f; // in a layer of the standard size

struct ImageDestroyed : Cancelled
{
    const char* what() const noexcept override { return "BaseAsyncImage has been destroyed"; }
};

// Compares the texture and the rectangle within it, since two sprites may share one texture and
// differ only in the part they show.
bool IsSame(const Sprite& a, const Sprite& b)
{
    return a.texture == b.texture && a.x == b.x && a.y == b.y && a.width == b.width && a.height == b.height;
}

const char* DummyName(CardSizeType size)
{
    switch (size)
    {
    case CardSizeType::S:
        return "common_dummy_02";
    case CardSizeType::M:
        return "common_dummy_01_m";
    case CardSizeType::L:
        return "common_dummy_01_l";
    }
    return "";
}

} // namespace

void BaseAsyncImage::Created()
{
    // The canvas starts invisible for the first fade, unless a load began before this ran: that
    // one may already have set the alpha.
    if (!_isFirstLoadBeforeAwake && _mainImageCanvas)
        _mainImageCanvas->SetAlpha(0);

    const std::size_t count = _loadingCircleList.size();
    const float scale = _loadingLayer ? _loadingLayer->Width() / static_cast<float>(_standardSize) : 1;
    for (std::size_t i = 0; i < count; ++i)
    {
        const double part = static_cast<double>(i) / static_cast<double>(count);
        // The circles go clockwise from the right where y points up. With 8 of them, number 2 gets
        // a part of 0.25 and so an angle of -90 degrees, and its fade starts a quarter of the
        // duration late.
        const auto angle = static_cast<float>(-2 * std::numbers::pi * part);
        Image& circle = *_loadingCircleList[i];
        circle.GetNode().SetPosition(Vec2{std::cos(angle), std::sin(angle)} * (scale * RING_RADIUS));
        circle.GetNode().SetScale(scale);
        Tween fade = Tween::To(circle, &Image::GetAlpha, &Image::SetAlpha, 0, _loadingFadeDuration)
                         .SetLoops(Tween::Endless, Loop::BackAndForth)
                         .SetDelay(_loadingFadeDuration * part);
        if (!_loadingLayer->IsActive())
            fade.Pause();
        _circleFades.push_back(fade);
    }
    if (_circlesRoot)
        _circlesRoot->SetActive(true);
}

Task<> BaseAsyncImage::Load(Task<Sprite> loadTask, CancelToken token)
{
    return Load(SpriteLoad::Put(_image, std::move(loadTask)), std::move(token));
}

Task<> BaseAsyncImage::Load(Task<> loadTask, CancelToken token)
{
    // The task exists already and can't take the token, so Run notices a cancellation only after
    // the task has ended.
    return Run([loadTask](CancelToken) { return loadTask; }, std::move(token));
}

Task<> BaseAsyncImage::Load(std::string assetPath, CancelToken token)
{
    return LoadSprite({.bundle = std::move(assetPath)}, std::move(token));
}

Task<> BaseAsyncImage::Load(std::string bundleName, std::string fileName, CancelToken token)
{
    return LoadSprite({.bundle = std::move(bundleName), .asset = std::move(fileName)}, std::move(token));
}

Task<> BaseAsyncImage::LoadImageDummy(CardSizeType cardSizeType, CancelToken token)
{
    return Load("common/textures/00_dummy", DummyName(cardSizeType), std::move(token));
}

Task<> BaseAsyncImage::LoadSprite(SpriteSource source, CancelToken token)
{
    source.isNotify = false;
    return Run(
        [this, source](CancelToken current) mutable
        {
            // The token of this load replaces whatever the source held, so that a newer load can
            // stop it.
            source.ct = std::move(current);
            return SpriteLoad::Into(_image, source);
        },
        std::move(token));
}

Task<> BaseAsyncImage::Run(std::function<Task<>(CancelToken)> start, CancelToken token)
{
    // Comes first, so that the older load is cancelled even when this one goes no further.
    if (_cancellation)
        _cancellation->Cancel();
    if (!Exists())
        throw ImageDestroyed();
    // Either the caller's token or the end of this component cancels the load.
    _cancellation = CancelSource{token, DestroyToken()};
    const CancelToken current = _cancellation->Token();
    _isFirstLoadBeforeAwake = true;
    _isLoading = true;
    ShowRingIfLong(current).Forget();

    // Taken before the start, because the load itself writes to the image and the old picture
    // would be gone afterwards.
    const Sprite before = _image ? _image->GetSprite() : Sprite();
    co_await start(current);
    current.ThrowIfCancelled(); // a newer load has the image now
    _isLoading = false;
    // Loading the picture that is already there gives no fade, which would only make it flicker.
    EndLoading(_image && !IsSame(before, _image->GetSprite()));
}

Task<> BaseAsyncImage::ShowRingIfLong(CancelToken current)
{
    try
    {
        co_await Delay(RING_DELAY, current);
    }
    catch (const Cancelled&)
    {
        ShowRing(false);
        co_return;
    }
    // A load that took less than RING_DELAY has cleared the flag by now, and no ring flashes up.
    if (_isLoading)
        ShowRing(true);
}

void BaseAsyncImage::ShowRing(bool shows)
{
    // The image's node and the ring take turns: one is active while the other is not.
    if (_image)
        _image->GetNode().SetActive(!shows);
    if (_loadingLayer)
        _loadingLayer->SetActive(shows);
    for (Tween& fade : _circleFades)
        shows ? fade.Resume() : fade.Pause();
}

void BaseAsyncImage::EndLoading(bool isFadeIn)
{
    // Stands before the canvas check, as the image must come back even without a canvas to fade.
    ShowRing(false);
    if (!_mainImageCanvas)
        return;
    // An earlier fade still running would go on writing the same alpha.
    _fadeIn.Kill();
    _mainImageCanvas->SetAlpha(isFadeIn ? 0 : 1);
    if (isFadeIn)
        _fadeIn = Fade(*_mainImageCanvas, 1, FADE_IN_TIME);
}
