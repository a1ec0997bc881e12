/*
 * Keeps a texture for each canvas of this kind and draws the canvas's nodes into it, but only when
 * the draw list differs from the one before.
 */
#include "engine/view/ui/PictureCanvas.h"

#include "engine/base/ComponentClass.h"
#include "engine/view/draw/Renderer.h"

namespace engine
{

COMPONENT(PictureCanvas)

void PictureCanvas::SetPictureSize(int width, int height)
{
    if (_picture && _picture->Width() == width && _picture->Height() == height)
        return;
    _picture = Texture::MakeTarget(width, height);
    // The new target holds nothing of the old picture, so earlier drawing must not count as done.
    _damage.Forget();
    GetNode().SetSize({static_cast<float>(width), static_cast<float>(height)});
    Redraw();
}

void PictureCanvas::DrawAll(Renderer& renderer)
{
    for (Node* node : Tree::FindCanvases())
    {
        auto* canvas = node->Get<PictureCanvas>();
        if (!canvas || !canvas->_picture)
            continue;
        DrawList list;
        Tree::Draw(*node, list);
        const Rect area = node->Area();
        const Rect view{node->ToWorld(area.min), node->ToWorld(area.max)};
        if (canvas->_damage.Compare(list, view, 1).empty())
            continue;
        // Cleared to full transparency, so the picture covers nothing where no node draws.
        renderer.Begin(canvas->_picture, view, Color{0, 0, 0, 0});
        renderer.Draw(list);
        renderer.End();
    }
}

} // namespace engine
