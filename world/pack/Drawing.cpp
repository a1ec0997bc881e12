/*
 * Draws SVG text with librsvg on a cairo image and writes that as PNG. ReadDrawingFacts reads size
 * and stretching from the root element, Canvas::Draw places a drawing with window, opacity, turn
 * and mirroring, and LabelledSheet makes the SVG for a missing picture. Errors of librsvg come
 * back as GError and leave as std::runtime_error through ThrowIf.
 */
#include "world/pack/Drawing.h"

#include <librsvg/rsvg.h>
#include <numbers>
#include <pugixml.hpp>
#include <stdexcept>

namespace pack
{

std::optional<Insets> ParseInsets(std::string_view text)
{
    float sides[4] = {};
    if (ParseNumbers(text, sides))
        return Insets{sides[0], sides[1], sides[2], sides[3]};
    // The one number is spread over all sides, so "4" gives 4, 4, 4, 4.
    if (ParseNumbers(text, std::span(sides, 1)))
        return Insets{sides[0], sides[0], sides[0], sides[0]};
    return std::nullopt;
}

DrawingFacts ReadDrawingFacts(const std::string& svg)
{
    pugi::xml_document document;
    if (const auto result = document.load_string(svg.c_str()); !result)
        throw std::runtime_error(result.description());
    const pugi::xml_node root = document.document_element();
    DrawingFacts facts;
    facts.size = {root.attribute("width").as_float(), root.attribute("height").as_float()};
    // pugixml gives 0 for a missing attribute, so this catches absent sizes as well as tiny ones.
    if (facts.size.x < 1 || facts.size.y < 1)
        throw std::runtime_error("the drawing has no width and height");
    const auto sides = [&](const char* name)
    {
        // A missing attribute reads as empty text and means zero on all sides; text that does not
        // parse is an error.
        const std::string_view text = root.attribute(name).value();
        const auto insets = ParseInsets(text);
        if (!text.empty() && !insets)
            throw std::runtime_error(fmt::format("{}=\"{}\" should be one or four numbers", name, text));
        return insets.value_or(Insets());
    };
    facts.insets = sides("data-insets");
    facts.margin = sides("data-margin");
    facts.repeats = root.attribute("data-repeat").as_bool();
    return facts;
}

// The surface is declared before the context, so it exists when cairo_create uses it. cairo
// reports a refused size through a status, not an exception, and Png throws it.
Canvas::Canvas(int width, int height)
    : _surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height)), _cairo(cairo_create(_surface))
{
}

Canvas::~Canvas()
{
    // The context holds its own reference to the surface, so both need their release.
    cairo_destroy(_cairo);
    cairo_surface_destroy(_surface);
}

namespace
{

void Clip(cairo_t* cairo, const Rect& window, float corner)
{
    const double pi = std::numbers::pi;
    const auto [left, top] = window.min;
    const auto [right, bottom] = window.max;
    // Four quarter arcs, which cairo joins with straight lines. For a window from 0, 0 to 100, 50
    // with corner 10, the first runs around 90, 10 from 90, 0 to 100, 10. A corner of 0 leaves a
    // plain rectangle.
    cairo_new_sub_path(cairo);
    cairo_arc(cairo, right - corner, top + corner, corner, -pi / 2, 0);
    cairo_arc(cairo, right - corner, bottom - corner, corner, 0, pi / 2);
    cairo_arc(cairo, left + corner, bottom - corner, corner, pi / 2, pi);
    cairo_arc(cairo, left + corner, top + corner, corner, pi, pi * 1.5);
    cairo_close_path(cairo);
    cairo_clip(cairo);
}

struct FreeError
{
    void operator()(GError* error) const { g_error_free(error); }
};

// Takes ownership of the error. The exception copies the message before unwinding frees it; null
// passes through.
void ThrowIf(GError* error)
{
    if (const std::unique_ptr<GError, FreeError> owned{error})
        throw std::runtime_error(error->message);
}

/// librsvg makes too little room for shadows, blur and masks when it draws turned or mirrored. So it draws upright, and
/// the record of that is painted turned.
void PaintUpright(cairo_t* cairo, RsvgHandle* drawing, const RsvgRectangle& viewport, GError** error)
{
    // Null extents make the record unbounded, so shadows beyond the viewport are kept.
    cairo_surface_t* record = cairo_recording_surface_create(CAIRO_CONTENT_COLOR_ALPHA, nullptr);
    cairo_t* upright = cairo_create(record);
    rsvg_handle_render_document(drawing, upright, &viewport, error);
    cairo_destroy(upright);
    // The source is set under the caller's matrix, which is what turns or mirrors the recorded
    // picture.
    cairo_set_source_surface(cairo, record, 0, 0);
    cairo_paint(cairo);
    cairo_surface_destroy(record);
}

} // namespace

void Canvas::Draw(const std::string& svg, const std::string& styles, const Place& place)
{
    GError* error = nullptr;
    const auto* bytes = reinterpret_cast<const guint8*>(svg.data());
    const std::unique_ptr<RsvgHandle, decltype(&g_object_unref)> handle(
        rsvg_handle_new_from_data(bytes, svg.size(), &error), g_object_unref);
    // After a failed load the handle is null and is not released; throwing here also keeps it from
    // being used below.
    ThrowIf(error);
    if (!styles.empty())
        rsvg_handle_set_stylesheet(handle.get(), reinterpret_cast<const guint8*>(styles.data()), styles.size(), &error);
    ThrowIf(error);

    cairo_save(_cairo);
    // Clipping comes before the turn, so the window stays upright in canvas coordinates.
    if (place.window)
        Clip(_cairo, *place.window, place.corner);
    // The drawing is collected in a group and faded as a whole; otherwise overlapping shapes would
    // show through each other.
    if (place.alpha < 1)
        cairo_push_group(_cairo);
    // The origin moves to the middle, so turning and mirroring happen around it. A place at 10, 20
    // of size 100 by 40 has its middle at 60, 40 and a viewport from -50, -20. Mirroring is set
    // last and so applies first, which keeps the turn clockwise.
    cairo_translate(_cairo, place.at.x + place.size.x / 2, place.at.y + place.size.y / 2);
    cairo_rotate(_cairo, place.rotation * std::numbers::pi / 180);
    if (place.mirrored)
        cairo_scale(_cairo, -1, 1);
    const RsvgRectangle viewport{-place.size.x / 2, -place.size.y / 2, place.size.x, place.size.y};
    if (place.rotation != 0 || place.mirrored)
        PaintUpright(_cairo, handle.get(), viewport, &error);
    else
        rsvg_handle_render_document(handle.get(), _cairo, &viewport, &error);
    if (place.alpha < 1)
    {
        cairo_pop_group_to_source(_cairo);
        cairo_paint_with_alpha(_cairo, place.alpha);
    }
    cairo_restore(_cairo);
    // Thrown after the restore, so a failed drawing leaves no clip, group or matrix behind.
    ThrowIf(error);
}

std::string Canvas::Png() const
{
    std::string bytes;
    // Without a capture the lambda converts to cairo's C callback, so the string travels as the
    // void pointer. cairo delivers the PNG in pieces, hence the append.
    const auto add = [](void* into, const unsigned char* data, unsigned length)
    {
        static_cast<std::string*>(into)->append(reinterpret_cast<const char*>(data), length);
        return CAIRO_STATUS_SUCCESS;
    };
    if (const auto status = cairo_surface_write_to_png_stream(_surface, add, &bytes); status != CAIRO_STATUS_SUCCESS)
        throw std::runtime_error(cairo_status_to_string(status));
    return bytes;
}

std::string LabelledSheet(const std::string& name, Vec2 size)
{
    std::string label = name;
    // The label goes into XML unescaped, so characters such as < and & become question marks.
    for (char& letter : label)
        if (!std::isalnum(static_cast<unsigned char>(letter)) && !std::strchr("-_/.", letter))
            letter = '?';
    // A width of 200 gives font 20 and 16 letters a line, so a name of 20 letters takes two lines.
    // An empty name gives none.
    const float font = std::clamp(size.x / 10, 9.f, 28.f);
    const std::size_t perLine = std::max<std::size_t>(4, std::size_t(size.x / font * 1.6f));
    const std::size_t lines = (label.size() + perLine - 1) / perLine;
    std::string text;
    // Baselines are spread around the middle: on a sheet 200 by 100, two lines lie at 45.2 and
    // 69.2.
    for (std::size_t i = 0; i < lines; ++i)
        text += fmt::format(R"(<text x="{}" y="{}">{}</text>)", size.x / 2,
                            size.y / 2 + font * 1.2f * (float(i) - float(lines) / 2 + 0.8f),
                            label.substr(i * perLine, perLine));
    return fmt::format(
        R"(<svg xmlns="http://www.w3.org/2000/svg" width="{0}" height="{1}">)"
        R"(<rect width="{0}" height="{1}" fill="#EBE3F6"/>)"
        R"(<rect x="2" y="2" width="{2}" height="{3}" rx="8" fill="#F5F3FB" stroke="#B9B3D6" stroke-dasharray="8 5"/>)"
        R"(<g fill="#626B86" font-family="Noto Sans CJK JP" font-size="{4}" text-anchor="middle">{5}</g></svg>)",
        size.x, size.y, size.x - 4, size.y - 4, font, text);
}

} // namespace pack
