#pragma once

#include "engine/view/draw/Picture.h"

#include <functional>
#include <memory>

namespace engine
{

class Surface;
class Texture;
using TexturePtr = std::shared_ptr<Texture>;

/// A picture for drawing. Made without the graphics card, which gets the pixels when they are first drawn, so pages can
/// be built and measured without a window. Small pictures share large pages, so that many of them draw in one call.
/// Used on the main thread only.
class Texture
{
public:
    static TexturePtr Make(Picture picture);
    /// One whose pixels are asked for when it is first drawn, if ever.
    static TexturePtr MakeLater(int width, int height, std::function<Picture()> make);

    /// One whose pixels come again and again, such as a movie's; each has the given size.
    static TexturePtr MakeChanging(int width, int height);
    /// Gives the picture before it back, whose memory may serve again.
    Picture Change(Picture picture);

    /// One that a Renderer can draw into.
    static TexturePtr MakeTarget(int width, int height);

    ~Texture();

    int Width() const { return _width; }
    int Height() const { return _height; }

private:
    friend class DrawList;
    friend class Renderer;

    Texture(std::shared_ptr<Surface> surface, int x, int y, int width, int height);

    /// Its pixels are others than before.
    void Restamp() { _stamp = ++_lastStamp; }

    inline static std::uint64_t _lastStamp = 0;

    std::uint64_t _stamp = ++_lastStamp; // no other texture has had it
    bool _isOpaque = false;              // known to be
    std::shared_ptr<Surface> _surface;
    int _x; // where in the surface
    int _y;
    int _width;
    int _height;
};

} // namespace engine
