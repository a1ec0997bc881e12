/*
 * Loads one picture by its asset name and scales it against a design of 1280 by 720; a blank name
 * loads nothing. The node is activated last, so the picture does not appear before its size and
 * scale are set.
 */
#include "ui/image/FullScreenImageViewController.h"

#include "core/util/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Image.h"
#include "engine/view/ui/Stage.h"
#include "resources/ResourceManager.h"

COMPONENT(FullScreenImageViewController, CloseView)

Task<> FullScreenImageViewController::SetData(std::string assetBundleName)
{
    if (StringUtil::IsBlank(assetBundleName))
        co_return;
    const auto sprite = co_await ResourceManager::LoadAssetAsync<Sprite>(std::move(assetBundleName));
    _image->SetSprite(*sprite);
    _image->SetNativeSize();
    _image->GetNode().SetScale(ScaleFor(sprite->NativeSize(), Stage::Size()));
    _image->GetNode().SetActive(true);
}

float FullScreenImageViewController::ScaleFor(Vec2 picture, Vec2 screen)
{
    constexpr float LongSide = 1280;
    constexpr float ShortSide = 720;
    if (screen.x < screen.y) // the talks are upright
        return std::min(ShortSide / picture.x, LongSide / picture.y);
    // A 1024 by 768 screen gives 9216 < 12288, so the width decides: a picture 2560 wide gets 0.5.
    return screen.x * 9 < screen.y * 16 ? LongSide / picture.x : ShortSide / picture.y;
}
