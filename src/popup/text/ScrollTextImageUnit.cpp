/*
 * Loads a picture and fits it into the width of a column, then reports its height to the layout.
 */
#include "popup/text/ScrollTextImageUnit.h"

#include "engine/base/ComponentClass.h"
#include "resources/ResourceManager.h"

COMPONENT(ScrollTextImageUnit)

Task<> ScrollTextImageUnit::SetImage(std::string imagePath)
{
    // "textures/news/a.png" is loaded as "misc/textures/news/a_png".
    if (imagePath.ends_with(".png") || imagePath.ends_with(".jpg"))
        imagePath[imagePath.size() - 4] = '_';
    const auto sprite = co_await ResourceManager::LoadAssetAsync<Sprite>("misc/" + imagePath, true, DestroyToken());
    _image->SetSprite(*sprite);
    _image->SetNativeSize();
    Node& picture = _image->GetNode();
    // The parent is arranged first, so that this node has its final width when the picture is
    // measured against it. A picture of 800 x 400 in a room of 600 becomes 600 x 300.
    GetNode().Parent()->ArrangeNow();
    if (const float room = GetNode().Width(); picture.Width() > room)
        picture.SetSize(picture.Size() * (room / picture.Width()));
    _layout->height = picture.Height() + padding;
    GetNode().Parent()->RequestArrange();
}
