/*
 * Holds pixels in memory until a texture is asked for, and packs small pictures into shared pages.
 * Writing only queues, so it needs no graphics context; `Ready` creates the texture and uploads
 * what waits. `AtlasPage::Add` reserves a cell and queues the padded picture, and `Free` takes the
 * same corner back along with the picture's width. Pages are listed by weak pointers, so a page
 * lasts only while someone else holds it. Surfaces that end leave their names in `Leftovers`, and
 * `Delete` needs a current context to release them.
 */
#include "engine/view/draw/Surface.h"

#include <GLES3/gl3.h>
#include <bit>

#include <GLES2/gl2ext.h> // needs the one above

namespace engine
{
namespace
{

/// Pages are halved twice. Cells are whole texels in each size, with one spare texel around the picture in the
/// smallest, so that neighbours never shine through.
constexpr int Levels = 3;
// Four texels at full size are one at quarter size, the smallest of the three levels.
constexpr int Spare = 4;

// Rounds up to a multiple of 4 and adds the spare on both sides: 10 becomes 12 + 8 = 20, which
// halves cleanly to 10 and 5.
int CellSide(int side)
{
    return (side + Spare - 1) / Spare * Spare + 2 * Spare;
}

/// The picture in the middle of its cell, its edge pixels drawn out to the cell's edge.
Picture MakeCell(const Picture& picture)
{
    Picture cell(CellSide(picture.width), CellSide(picture.height));
    for (int y = 0; y < cell.height; ++y)
    {
        // Rows above and below the picture repeat its first and last one. The picture needs at
        // least one row and one column, or there is no edge to repeat.
        const int from = std::clamp(y - Spare, 0, picture.height - 1);
        for (int x = 0; x < Spare; ++x)
            std::memcpy(cell.At(x, y), picture.At(0, from), 4);
        std::memcpy(cell.At(Spare, y), picture.At(0, from), picture.width * 4);
        // Also fills what rounding up added: a picture 10 wide has a cell of 20, with the picture
        // in columns 4 to 13 and its last column repeated in 14 to 19.
        for (int x = Spare + picture.width; x < cell.width; ++x)
            std::memcpy(cell.At(x, y), picture.At(picture.width - 1, from), 4);
    }
    return cell;
}

// Averages each block of two by two pixels, channel by channel; the 2 added before dividing rounds
// to the nearest. An odd last row or column would be dropped, which cells avoid by their sides
// being multiples of 4.
Picture Halve(const Picture& picture)
{
    Picture half(picture.width / 2, picture.height / 2);
    for (int y = 0; y < half.height; ++y)
        for (int x = 0; x < half.width; ++x)
        {
            const std::uint8_t* top = picture.At(2 * x, 2 * y);
            const std::uint8_t* bottom = picture.At(2 * x, 2 * y + 1);
            std::uint8_t* to = half.At(x, y);
            for (int i = 0; i < 4; ++i)
                to[i] = std::uint8_t((top[i] + top[i + 4] + bottom[i] + bottom[i + 4] + 2) / 4);
        }
    return half;
}

std::vector<std::weak_ptr<AtlasPage>>& Pages()
{
    static std::vector<std::weak_ptr<AtlasPage>> pages;
    return pages;
}

} // namespace

Leftovers& Leftovers::All()
{
    // Never destroyed on purpose: a surface held by a static object may end during program exit
    // and still adds its names here.
    static Leftovers& all = *new Leftovers; // outlives every owner
    return all;
}

void Leftovers::Delete()
{
    glDeleteTextures(GLsizei(textures.size()), textures.data());
    glDeleteFramebuffers(GLsizei(framebuffers.size()), framebuffers.data());
    glDeleteBuffers(GLsizei(buffers.size()), buffers.data());
    textures.clear();
    framebuffers.clear();
    buffers.clear();
}

// With `levels` 0 the bit width counts the halvings down to one pixel: a longer side of 100 gives
// 7 levels, 100, 50, 25, 12, 6, 3 and 1.
Surface::Surface(int width, int height, int levels)
    : width(width), height(height), _levels(levels ? levels : std::bit_width(unsigned(std::max(width, height))))
{
}

std::shared_ptr<Surface> Surface::ForWindow(int width, int height)
{
    auto surface = std::make_shared<Surface>(width, height, 1);
    // Must be set before the first `Ready`, which picks the texture's format once.
    surface->_isForWindow = true;
    return surface;
}

Surface::~Surface()
{
    if (_texture)
        Leftovers::All().textures.push_back(_texture);
    if (_framebuffer)
        Leftovers::All().framebuffers.push_back(_framebuffer);
}

void Surface::Write(int x, int y, Picture picture)
{
    // A picture of the full size covers all that waits, so the older parts need not be sent.
    // Smaller parts stay in order, and later ones land on top.
    const bool whole = picture.width == width && picture.height == height;
    if (whole)
        _waiting.clear();
    _waiting.push_back({x, y, std::move(picture)});
}

void Surface::TakeBack(int x, int y)
{
    std::erase_if(_waiting, [x, y](const Part& part) { return part.x == x && part.y == y; });
}

Picture Surface::Exchange(Picture picture)
{
    // One level only, because `Ready` sends this picture to level 0 and makes no smaller ones from
    // it. If several come before the next `Ready`, just the last is sent.
    assert(_levels == 1 && picture.width == width && picture.height == height);
    _isLatestSent = false;
    return std::exchange(_latest, std::move(picture));
}

/// For the bound texture.
void Surface::Allocate() const
{
    const auto canHaveWindowOrder = []
    {
        const auto* extensions = reinterpret_cast<const char*>(glGetString(GL_EXTENSIONS));
        return extensions && std::string_view(extensions).contains("GL_EXT_texture_format_BGRA8888");
    };
    // This format is given with `glTexImage2D`, since `glTexStorage2D` takes sized formats. A
    // single level is enough here, as `ForWindow` asks for one.
    if (_isForWindow && canHaveWindowOrder())
        glTexImage2D(GL_TEXTURE_2D, 0, GL_BGRA_EXT, width, height, 0, GL_BGRA_EXT, GL_UNSIGNED_BYTE, nullptr);
    else
        glTexStorage2D(GL_TEXTURE_2D, _levels, GL_RGBA8, width, height);
}

unsigned Surface::Ready()
{
    // `_make` is emptied before it runs, so it runs once. Its picture goes through `Write` and,
    // being whole, replaces what was waiting.
    if (_make)
        Write(0, 0, std::exchange(_make, nullptr)());
    // Returns without binding anything, while the way below leaves the texture bound. Callers
    // can't rely on either.
    if (_texture && _waiting.empty() && _isLatestSent)
        return _texture;
    if (!_texture)
    {
        glGenTextures(1, &_texture);
        glBindTexture(GL_TEXTURE_2D, _texture);
        Allocate();
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, _levels > 1 ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    }
    glBindTexture(GL_TEXTURE_2D, _texture);
    const auto upload = [](int level, int x, int y, const Picture& picture)
    {
        glTexSubImage2D(GL_TEXTURE_2D, level, x, y, picture.width, picture.height, GL_RGBA, GL_UNSIGNED_BYTE,
                        picture.pixels.data());
    };
    // Goes before the waiting parts, so that these end up on top of it.
    if (!std::exchange(_isLatestSent, true))
        upload(0, 0, 0, _latest);
    for (Part& part : _waiting)
    {
        upload(0, part.x, part.y, part.picture);
        const bool whole = part.picture.width == width && part.picture.height == height;
        if (whole && _levels > 1)
            glGenerateMipmap(GL_TEXTURE_2D);
        // Parts are halved here rather than by `glGenerateMipmap`, which would redo the whole
        // surface for one small picture. Corner and size must divide evenly: a cell at 24 that is
        // 20 wide goes to 12 and 10, then to 6 and 5.
        for (int level = 1; !whole && level < _levels; ++level)
        {
            part.picture = Halve(part.picture);
            upload(level, part.x >> level, part.y >> level, part.picture);
        }
    }
    _waiting = {};
    return _texture;
}

unsigned Surface::Framebuffer()
{
    if (!_framebuffer)
    {
        // Comes first because the texture needs its storage before it can be attached. The new
        // framebuffer stays bound; later calls just return its name.
        const unsigned texture = Ready();
        glGenFramebuffers(1, &_framebuffer);
        glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
    }
    return _framebuffer;
}

bool AtlasPage::Takes(int width, int height)
{
    // The area counts as well as the sides: 1024 by 64 and 256 by 256 fit, 512 by 256 does not.
    return width <= Side / 2 && height <= Side / 4 && width * height <= 256 * 256;
}

AtlasPage::Place AtlasPage::Add(const Picture& picture)
{
    const int width = CellSide(picture.width);
    const int height = CellSide(picture.height);
    std::shared_ptr<AtlasPage> page;
    std::optional<std::pair<int, int>> corner;
    // Drops pages that have ended, so that each `lock` below yields a page.
    std::erase_if(Pages(), [](const auto& old) { return old.expired(); });
    for (const auto& old : Pages())
    {
        page = old.lock();
        corner = page->Reserve(width, height);
        if (corner)
            break;
    }
    if (!corner)
    {
        page = std::make_shared<AtlasPage>();
        Pages().push_back(page);
        // Used without a check, so the picture must have passed `Takes`: its cell is then at most
        // 1032 by 520, which an empty page has room for.
        corner = page->Reserve(width, height);
    }
    page->Write(corner->first, corner->second, MakeCell(picture));
    // The corner returned is the picture's own, inside the spare texels. The caller has to keep
    // `page`, or the page ends.
    return {page, corner->first + Spare, corner->second + Spare};
}

std::shared_ptr<AtlasPage> AtlasPage::Any()
{
    for (const auto& old : Pages())
        if (auto page = old.lock())
            return page;
    auto page = std::make_shared<AtlasPage>();
    Pages().push_back(page);
    return page;
}

AtlasPage::AtlasPage() : Surface(Side, Side, Levels)
{
    // Eight pixels a side leave two by two at quarter size, so a smoothed read at the middle still
    // meets only white. Being the first reservation on the page, it gets the corner 0, 0.
    Picture white(2 * WhiteSpot, 2 * WhiteSpot);
    std::ranges::fill(white.pixels, 255);
    const auto corner = Reserve(white.width, white.height);
    Write(corner->first, corner->second, std::move(white));
}

/// The lowest shelf that is not much too high; else a new one, or any that is high enough.
std::optional<std::pair<int, int>> AtlasPage::Reserve(int width, int height)
{
    const auto findGap = [&](int highest) -> std::optional<std::pair<int, int>>
    {
        Shelf* best = nullptr;
        std::size_t bestGap = 0;
        for (Shelf& shelf : _shelves)
        {
            // Passes over shelves that are too low or above the limit, and those no lower than the
            // best so far.
            if (shelf.height < height || shelf.height > highest || (best && best->height <= shelf.height))
                continue;
            const auto gap = std::ranges::find_if(shelf.gaps, [&](const Gap& gap) { return gap.width >= width; });
            if (gap == shelf.gaps.end())
                continue;
            best = &shelf;
            bestGap = gap - shelf.gaps.begin();
        }
        if (!best)
            return std::nullopt;
        Gap& gap = best->gaps[bestGap];
        const std::pair corner(gap.x, best->y);
        gap.x += width;
        gap.width -= width;
        if (gap.width == 0)
            best->gaps.erase(best->gaps.begin() + bestGap);
        return corner;
    };

    // Accepts up to a quarter more height than needed: a cell of 20 may go on a shelf of up to 25.
    // This keeps small cells off high shelves while there is room for a new one.
    if (const auto corner = findGap(height + height / 4))
        return corner;
    if (_used + height <= Side)
    {
        _shelves.push_back({_used, height, {{0, Side}}});
        _used += height;
    }
    // A shelf just added has exactly the right height, so it is the one found. On a full page this
    // takes any higher shelf with a gap, or returns nothing.
    return findGap(Side);
}

void AtlasPage::Free(int x, int y, int width)
{
    // `x`, `y` and `width` are the picture's, as `Add` was given and returned them; the cell is
    // worked out again. Width 10 at x 28 frees 20 texels from 24. The pixels may stay, since the
    // next cell here overwrites its whole area.
    TakeBack(x - Spare, y - Spare);
    const auto shelf = std::ranges::find(_shelves, y - Spare, &Shelf::y);
    assert(shelf != _shelves.end());
    auto& gaps = shelf->gaps;
    auto gap = gaps.insert(std::ranges::lower_bound(gaps, x, {}, &Gap::x), {x - Spare, CellSide(width)});
    // Joins the gap with its right neighbour, then with its left, so that no two gaps touch. An
    // empty shelf therefore has exactly one gap, as wide as the page.
    if (const auto next = gap + 1; next != gaps.end() && next->x == gap->x + gap->width)
    {
        gap->width += next->width;
        gaps.erase(next);
    }
    if (gap != gaps.begin() && (gap - 1)->x + (gap - 1)->width == gap->x)
    {
        (gap - 1)->width += gap->width;
        gaps.erase(gap);
    }
    // Only shelves at the end give their height back, because `_used` marks where the next one
    // starts. An empty shelf between others keeps its height and waits for cells that fit.
    while (!_shelves.empty() && _shelves.back().gaps.size() == 1 && _shelves.back().gaps[0].width == Side)
    {
        _used = _shelves.back().y;
        _shelves.pop_back();
    }
}

} // namespace engine
