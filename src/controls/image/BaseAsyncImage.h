#pragma once

#include "core/util/YarboEnum.h"
#include "engine/base/Node.h"
#include "engine/base/Tween.h"

struct SpriteSource;

namespace engine
{
struct Sprite;
class CanvasGroup;
class Image;
} // namespace engine

/// A picture that is loaded while its page can be seen. A ring of fading circles shows that it takes long; the picture
/// then fades in. A new load cancels the one before, and one that fails leaves the ring.
class BaseAsyncImage final : public Component
{
public:
    Image* GetImage() const { return _image; }

    Task<> Load(Task<Sprite> loadTask, CancelToken token = {});
    /// A task that puts a picture into GetImage() itself, as those of SpriteLoader do.
    Task<> Load(Task<> loadTask, CancelToken token = {});
    /// The only picture of a bundle.
    Task<> Load(std::string assetPath, CancelToken token = {});
    Task<> Load(std::string bundleName, std::string fileName, CancelToken token = {});
    /// What stands for a card.
    Task<> LoadImageDummy(CardSizeType cardSizeType, CancelToken token = {});

    FIELDS(Component, _loadingFadeDuration, _mainImageCanvas, _image, _loadingLayer, _standardSize, _circlesRoot,
           _loadingCircleList)

protected:
    void Created() override;

private:
    Task<> Run(std::function<Task<>(CancelToken)> start, CancelToken token);
    Task<> LoadSprite(SpriteSource source, CancelToken token);
    Task<> ShowRingIfLong(CancelToken current);
    void ShowRing(bool shows);
    void EndLoading(bool isFadeIn);

    float _loadingFadeDuration = 0.5f; // seconds
    OptionalPtr<CanvasGroup> _mainImageCanvas;
    OptionalPtr<Image> _image;
    OptionalPtr<Node> _loadingLayer;
    int _standardSize = 104; // of the layer for which the ring is drawn
    OptionalPtr<Node> _circlesRoot;
    std::vector<Ptr<Image>> _loadingCircleList;

    std::optional<CancelSource> _cancellation;
    bool _isFirstLoadBeforeAwake = false;
    bool _isLoading = false;
    std::vector<Tween> _circleFades; // stand still while the ring is hidden
    Tween _fadeIn;
};
