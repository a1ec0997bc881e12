/*
 * Gives pictures a place on a Surface, either a share of an atlas page or a surface of their own.
 * Make chooses by size and also finds out whether the pixels are opaque when the surface is not
 * shared. The destructor gives a share of a page back.
 */
#include "engine/view/draw/Texture.h"

#include "engine/view/draw/Surface.h"

namespace engine
{
namespace
{

// Looks at every fourth byte, the alpha, and stops at the first that is not full.
bool IsOpaque(const Picture& picture)
{
    for (std::size_t alpha = 3; alpha < picture.pixels.size(); alpha += 4)
        if (picture.pixels[alpha] != 255)
            return false;
    return true;
}

} // namespace

Texture::Texture(std::shared_ptr<Surface> surface, int x, int y, int width, int height)
    : _surface(std::move(surface)), _x(x), _y(y), _width(width), _height(height)
{
}

Texture::~Texture()
{
    // Just atlas pages need to hear of it; other surfaces go with their last pointer.
    if (const auto page = std::dynamic_pointer_cast<AtlasPage>(_surface))
        page->Free(_x, _y, _width);
}

TexturePtr Texture::Make(Picture picture)
{
    assert(picture.width > 0 && picture.height > 0);
    const int width = picture.width;
    const int height = picture.height;
    if (AtlasPage::Takes(width, height))
    {
        auto place = AtlasPage::Add(picture);
        return TexturePtr(new Texture(std::move(place.page), place.x, place.y, width, height));
    }
    TexturePtr texture(new Texture(std::make_shared<Surface>(width, height, 0), 0, 0, width, height));
    // Must come before the picture is moved away in the next line.
    texture->_isOpaque = IsOpaque(picture);
    texture->_surface->Write(0, 0, std::move(picture));
    return texture;
}

TexturePtr Texture::MakeLater(int width, int height, std::function<Picture()> make)
{
    auto surface = std::make_shared<Surface>(width, height, 0);
    surface->WriteLater(std::move(make));
    return TexturePtr(new Texture(std::move(surface), 0, 0, width, height));
}

TexturePtr Texture::MakeChanging(int width, int height)
{
    return MakeTarget(width, height);
}

Picture Texture::Change(Picture picture)
{
    assert(picture.width == _width && picture.height == _height);
    // The new stamp tells these pixels from the ones before, although the texture is the same
    // object.
    Restamp();
    _isOpaque = IsOpaque(picture);
    return _surface->Exchange(std::move(picture));
}

TexturePtr Texture::MakeTarget(int width, int height)
{
    return TexturePtr(new Texture(std::make_shared<Surface>(width, height, 1), 0, 0, width, height));
}

} // namespace engine
