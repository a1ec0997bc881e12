/*
 * Films a tree of layers and groups by going through the frames twice. Rehearse visits all frames
 * first; it leaves in each Piece the area and sharpness it will need, and in `frames` the poses of
 * each frame. Paint then draws a layer into a cut-out when it first shows, and lays that cut-out
 * into every later frame. A frame with the poses of the one before is not painted but repeated by
 * the encoder. The rehearsal has to be complete before the first Paint, since a cut-out is never
 * drawn again.
 */
#include "world/pack/Movie.h"

#include "world/pack/Motion.h"
#include "world/pack/MovieEncoder.h"
#include "world/pack/Recipe.h"
#include "world/pack/Sound.h"

#include <stdexcept>

namespace pack
{

namespace
{

constexpr float LongestSide = 2048;
// In pixels along the longer side. A layer that needs more is drawn less sharply and enlarged.
constexpr float LargestCutOut = 4096;
constexpr float LongestSeconds = 120;
constexpr int UsualRate = 15;

cairo_matrix_t MatrixOf(const Affine& map)
{
    // Cairo's fields come in the order xx, yx, xy, yy, x0, y0, which is that of Affine here.
    return {map.a, map.b, map.c, map.d, map.tx, map.ty};
}

/// Grows the rectangle until it holds the other one as the map puts it.
void Include(Rect& all, const Rect& rect, const Affine& map)
{
    // All four corners are needed, because under a turn any of them can become the outermost.
    for (const Vec2 corner : {rect.min, rect.max, Vec2{rect.min.x, rect.max.y}, Vec2{rect.max.x, rect.min.y}})
    {
        const Vec2 point = map.Apply(corner);
        all.min = {std::min(all.min.x, point.x), std::min(all.min.y, point.y)};
        all.max = {std::max(all.max.x, point.x), std::max(all.max.y, point.y)};
    }
}

// Inside out, so that the first Include replaces it whole. A rectangle still equal to it has
// received nothing.
constexpr Rect Nothing{{INFINITY, INFINITY}, {-INFINITY, -INFINITY}};

/// The pixels in which something was drawn.
Rect Painted(cairo_surface_t* surface)
{
    // Cairo may hold back drawing until a flush, so the pixels are read only after it.
    cairo_surface_flush(surface);
    Rect painted = Nothing;
    for (int y = 0; y < cairo_image_surface_get_height(surface); ++y)
    {
        const std::span row(reinterpret_cast<const std::uint32_t*>(cairo_image_surface_get_data(surface) +
                                                                   y * cairo_image_surface_get_stride(surface)),
                            std::size_t(cairo_image_surface_get_width(surface)));
        const auto first = std::ranges::find_if(row, std::identity());
        if (first == row.end())
            continue;
        // The base of the reverse iterator is one past the last painted pixel: pixels 3 to 7 give
        // a rectangle from 3 to 8.
        const auto end = std::find_if(row.rbegin(), row.rend(), std::identity()).base();
        Include(painted, {{float(first - row.begin()), float(y)}, {float(end - row.begin()), float(y + 1)}}, {});
    }
    return painted;
}

/// A layer or a group. Drawing takes long, so a layer is drawn once, and the frames are laid from such cut-outs.
class Piece
{
public:
    // Scaling and turning go around the middle of the movie for a group, and around the middle of
    // its place for a layer, unless a pivot is given.
    Piece(pugi::xml_node element, Inputs& inputs, Vec2 whole) : _motion(element), _pivot(whole * 0.5f)
    {
        const std::string_view kind = element.name();
        if (kind == "layer" || kind == "svg")
        {
            _layer = ReadLayer(element, inputs, whole);
            if (_layer)
                _pivot = _layer->place.at + _layer->place.size * 0.5f;
        }
        else if (kind == "group" || kind == "movie")
        {
            // Text and comments have an empty name. Motion has already read the keys, and
            // MakeMovie reads the sound.
            for (const pugi::xml_node child : element.children())
                if (const std::string_view name = child.name(); !name.empty() && name != "key" && name != "sound")
                    _pieces.emplace_back(child, inputs, whole);
        }
        else
            throw std::runtime_error(fmt::format("a movie has no <{}>", kind));
        if (const pugi::xml_attribute pivot = element.attribute("pivot");
            pivot && !ParseNumbers(pivot.value(), {&_pivot.x, 2}))
            throw std::runtime_error(fmt::format("pivot=\"{}\" should be 2 numbers", pivot.value()));
    }

    /// Notes what a frame needs of the layers: which part, and how sharp. Adds the poses, which tell frames apart.
    void Rehearse(float time, const Affine& outer, const Rect& frame, std::vector<Pose>& poses)
    {
        // A copy, since the children add to `poses` and may move its contents.
        const Pose pose = poses.emplace_back(_motion.At(time));
        // The pose of a hidden piece is noted, but not those of its children, so what moves inside
        // a hidden group does not make two frames differ.
        if (!pose.IsSeen())
            return;
        const Affine map = outer * pose.Around(_pivot);
        // Brings the frame into the units of this piece. The inverse exists, because IsSeen has
        // ruled out a scale near 0.
        Include(_needed, frame, map.Inverse());
        // The lengths to which the map stretches one unit of x and of y: a scale of 2 at a
        // resolution of 1.5 needs 3 pixels a unit.
        _density = std::max({_density, std::hypot(map.a, map.b), std::hypot(map.c, map.d)});
        for (Piece& piece : _pieces)
            piece.Rehearse(time, map, frame, poses);
    }

    void Paint(cairo_t* cairo, float time, const Affine& outer)
    {
        const Pose pose = _motion.At(time);
        if (!pose.IsSeen())
            return;
        const Affine map = outer * pose.Around(_pivot);
        // The exchange empties _layer, so the drawing happens once and its source is released
        // afterwards.
        if (_layer)
            CutOut(*std::exchange(_layer, {}));
        if (_cutOut)
            return Lay(cairo, map, pose.alpha);

        // The children are blended with each other first and faded as one picture. Fading each by
        // itself would let overlapping ones shine through.
        if (pose.alpha < 1)
            cairo_push_group(cairo);
        for (Piece& piece : _pieces)
            piece.Paint(cairo, time, map);
        if (pose.alpha < 1)
        {
            cairo_pop_group_to_source(cairo);
            cairo_paint_with_alpha(cairo, pose.alpha);
        }
    }

private:
    void CutOut(const Layer& layer)
    {
        // A drawing may reach beyond its size, as places do, or be turned.
        const float reach = std::max(layer.place.size.x, layer.place.size.y) / 2;
        // A place of 100 by 40 at 0, 0 has a reach of 50 and is drawn from -50, -50 to 150, 90, as
        // far as the frames show that area.
        const Vec2 from = layer.place.at - Vec2{reach, reach};
        const Vec2 to = layer.place.at + layer.place.size + Vec2{reach, reach};
        const Vec2 min{std::max(from.x, _needed.min.x), std::max(from.y, _needed.min.y)};
        const Vec2 max{std::min(to.x, _needed.max.x), std::min(to.y, _needed.max.y)};
        // No frame shows any of it, so there is no cut-out and Paint adds nothing.
        if (!(min.x < max.x && min.y < max.y))
            return;
        // 3000 units at 2 pixels each would make 6000 pixels, so the density falls to 4096 / 3000,
        // about 1.37.
        const float density = std::min(_density, LargestCutOut / std::max(max.x - min.x, max.y - min.y));

        // On the grid of the frame's pixels, so that what stands still is only copied; with a rim for the filter.
        const Vec2 corner{std::floor(min.x * density) - 1, std::floor(min.y * density) - 1};
        const Affine toPixels{density, 0, 0, density, -corner.x, -corner.y};
        const Vec2 size = toPixels.Apply(max);
        // One pixel makes up for the cut to int, the other is the rim on the far side.
        auto canvas = std::make_unique<Canvas>(int(size.x) + 2, int(size.y) + 2);
        const cairo_matrix_t matrix = MatrixOf(toPixels);
        cairo_set_matrix(canvas->Cairo(), &matrix);
        canvas->Draw(layer.svg, layer.styles, layer.place);
        _painted = Painted(canvas->Surface());
        _fromPixels = toPixels.Inverse();
        if (_painted != Nothing)
            _cutOut = std::move(canvas);
    }

    void Lay(cairo_t* cairo, const Affine& map, float alpha) const
    {
        const Affine placed = map * _fromPixels;
        Rect covered = Nothing;
        // The filter blends in neighbouring pixels, so the picture can reach a little beyond what
        // was painted.
        Include(covered, {_painted.min - Vec2{1, 1}, _painted.max + Vec2{1, 1}}, placed);
        cairo_save(cairo);
        // The rectangle is in pixels of the frame, so it must be clipped before the matrix
        // changes. Its whole numbers keep the edges of the clip hard.
        cairo_rectangle(cairo, std::floor(covered.min.x), std::floor(covered.min.y), std::ceil(covered.Size().x) + 1,
                        std::ceil(covered.Size().y) + 1);
        cairo_clip(cairo);
        const cairo_matrix_t matrix = MatrixOf(placed);
        cairo_set_matrix(cairo, &matrix);
        // A source keeps the matrix in force when it is set, so the matrix has to come first.
        cairo_set_source_surface(cairo, _cutOut->Surface(), 0, 0);
        cairo_pattern_set_filter(cairo_get_source(cairo), CAIRO_FILTER_BILINEAR);
        cairo_paint_with_alpha(cairo, alpha);
        cairo_restore(cairo);
    }

    Motion _motion;
    Vec2 _pivot;
    std::vector<Piece> _pieces;
    std::optional<Layer> _layer; // until it is cut out

    // Grows over the whole rehearsal, in the units of this piece.
    Rect _needed = Nothing;
    float _density = 0; // pixels for a unit, where it is largest
    std::unique_ptr<Canvas> _cutOut;
    // In pixels of the cut-out.
    Rect _painted;
    // From pixels of the cut-out back to the units of this piece.
    Affine _fromPixels;
};

} // namespace

std::string MakeMovie(pugi::xml_node recipe, Inputs& inputs)
{
    Vec2 size;
    const float resolution = recipe.attribute("resolution").as_float(1);
    const float length = recipe.attribute("length").as_float();
    const int rate = recipe.attribute("rate").as_int(UsualRate);
    const bool hasSize = ParseNumbers(recipe.attribute("size").value(), {&size.x, 2});
    // Rounds to even numbers, as the encoder keeps one colour for two by two pixels: 101 becomes
    // 102.
    const Vec2 pixels{std::round(size.x * resolution / 2) * 2, std::round(size.y * resolution / 2) * 2};
    if (!hasSize || !(std::min(pixels.x, pixels.y) >= 16 && std::max(pixels.x, pixels.y) <= LongestSide))
        throw std::runtime_error("the movie needs a size=\"width height\" of 16 to 2048 pixels");
    if (!(length > 0 && length <= LongestSeconds) || rate < 1 || rate > 60)
        throw std::runtime_error("the movie needs a length of at most 120 seconds, and a rate of 1 to 60");

    Piece all(recipe, inputs, size);
    const Affine toPixels{.a = resolution, .d = resolution};
    const auto timeOf = [&](std::size_t frame) { return float(frame) / float(rate); };
    // At least one frame, even if the length rounds to none: 0.01 seconds at a rate of 15 is 0.15
    // frames.
    std::vector<std::vector<Pose>> frames(std::size_t(std::max(1.0f, std::round(length * float(rate)))));
    for (std::size_t i = 0; i < frames.size(); ++i)
        all.Rehearse(timeOf(i), toPixels, {{}, pixels}, frames[i]);

    const pugi::xml_node sound = recipe.child("sound");
    MovieEncoder encoder({.width = int(pixels.x),
                          .height = int(pixels.y),
                          .rate = rate,
                          .hasMask = recipe.attribute("mask").as_bool(),
                          .sound = sound ? MakeSound(sound) : std::string()});
    const Canvas canvas(int(pixels.x), int(pixels.y));
    for (std::size_t i = 0; i < frames.size(); ++i)
    {
        // Drawings do not change with time by themselves, so equal poses mean an equal picture.
        if (i > 0 && frames[i] == frames[i - 1])
        {
            encoder.Repeat();
            continue;
        }
        // Clears the alpha as well; otherwise the last frame would stay visible wherever this one
        // is transparent.
        cairo_set_operator(canvas.Cairo(), CAIRO_OPERATOR_CLEAR);
        cairo_paint(canvas.Cairo());
        cairo_set_operator(canvas.Cairo(), CAIRO_OPERATOR_OVER);
        all.Paint(canvas.Cairo(), timeOf(i), toPixels);
        encoder.Add(canvas.Surface());
    }
    return encoder.Finish();
}

} // namespace pack
