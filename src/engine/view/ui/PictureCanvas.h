#pragma once

#include "engine/base/Node.h"
#include "engine/view/draw/Damage.h"
#include "engine/view/draw/Texture.h"

namespace engine
{

class Renderer;

/// Draws what is below its node into a picture instead of the screen, where nothing of it is seen or touched. The
/// picture can be shown anywhere: image.SetSprite(Sprite(canvas.GetPicture())).
class PictureCanvas final : public Component
{
public:
    /// One of another size is a new picture.
    void SetPictureSize(int width, int height);
    const TexturePtr& GetPicture() const { return _picture; }

    /// For the stage, before the screen, when something has changed.
    static void DrawAll(Renderer& renderer);

protected:
    bool IsCanvas() const override { return true; }

private:
    TexturePtr _picture;
    Damage _damage;
};

} // namespace engine
