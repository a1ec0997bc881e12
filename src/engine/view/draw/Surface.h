#pragma once

#include "engine/view/draw/Picture.h"

#include <functional>
#include <memory>
#include <optional>
#include <vector>

namespace engine
{

/// Names of graphics card objects whose owners are gone. They are deleted when next a frame begins, since the owner may
/// end when no context is there any more.
struct Leftovers
{
    std::vector<unsigned> textures;
    std::vector<unsigned> framebuffers;
    std::vector<unsigned> buffers;

    static Leftovers& All();
    void Delete();
};

/// An image on the graphics card. Pixels written to it wait in memory until it is next drawn.
class Surface
{
public:
    /// `levels`: how often it is halved for being drawn smaller; 0 for all the way down.
    Surface(int width, int height, int levels);
    /// One that is drawn into and then shown. It has the colours in a window's order where it can, since a processor
    /// that does the graphics card's work would otherwise put them in order for each frame.
    static std::shared_ptr<Surface> ForWindow(int width, int height);
    virtual ~Surface();
    Surface(const Surface&) = delete;
    Surface& operator=(const Surface&) = delete;

    const int width;
    const int height;

    void Write(int x, int y, Picture picture);
    /// The same for pictures of the whole that follow each other. Gives back the one before.
    Picture Exchange(Picture picture);
    /// The same for a whole picture that is made when it is first drawn.
    void WriteLater(std::function<Picture()> make) { _make = std::move(make); }

    /// The texture's name, with all that was written to it. These two need the graphics card.
    unsigned Ready();
    unsigned Framebuffer();

protected:
    /// Drops what was written to this corner and still waits. While nothing is drawn it would wait for ever.
    void TakeBack(int x, int y);

private:
    struct Part
    {
        int x;
        int y;
        Picture picture;
    };

    void Allocate() const;

    const int _levels;
    bool _isForWindow = false;
    unsigned _texture = 0;
    unsigned _framebuffer = 0;
    std::vector<Part> _waiting;
    Picture _latest; // of those that follow each other
    bool _isLatestSent = true;
    std::function<Picture()> _make;
};

/// A surface that many small pictures share, laid out in shelves. A white spot in its corner lets plain rectangles be
/// drawn in the same call as the pictures.
class AtlasPage : public Surface
{
public:
    static constexpr int Side = 2048;
    static constexpr int WhiteSpot = 4; // its middle, in pixels from the left and the top

    struct Place
    {
        std::shared_ptr<AtlasPage> page;
        int x;
        int y;
    };

    static bool Takes(int width, int height);
    /// Gives a picture its place on some page.
    static Place Add(const Picture& picture);
    /// Any page, for its white spot.
    static std::shared_ptr<AtlasPage> Any();

    AtlasPage();
    void Free(int x, int y, int width);

private:
    struct Gap
    {
        int x;
        int width;
    };
    struct Shelf
    {
        int y;
        int height;
        std::vector<Gap> gaps; // from left to right
    };

    std::optional<std::pair<int, int>> Reserve(int width, int height);

    std::vector<Shelf> _shelves;
    int _used = 0; // height taken by shelves
};

} // namespace engine
