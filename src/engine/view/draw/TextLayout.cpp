/*
 * Sets text in lines with Pango and paints them with Cairo. The constructor reads the tags, and
 * Set builds a new Pango layout whose lines Measure turns into areas, baselines and character
 * positions. Shrinking, cutting and wrapping at phrases are further rounds of Set followed by
 * Fits, so the members describe whichever round came last. Everything asked afterwards, from
 * carets and links to bands and pictures, reads that result. Pango counts bytes and the callers
 * count characters; _starts translates between the two.
 */
#include "engine/view/draw/TextLayout.h"

#include "engine/base/Log.h"
#include "engine/view/draw/Phrases.h"
#include "engine/view/draw/TextMarkup.h"

#include <fontconfig/fontconfig.h>
#include <pango/pangocairo.h>

#include <set>

namespace engine
{
namespace
{

/// Graphics cards take no larger pictures.
constexpr int LargestPicture = 4096;
// Bands stops adding lines beyond this height. It lies well below LargestPicture, which leaves
// room for outlines and for letters that reach out of their line.
constexpr float HighestBand = 1024; // pixels

/// Asks for a family once; a missing one is replaced by what the system thinks nearest.
void LogMissingFamily(const std::string& family)
{
    // Remembers found and missing families alike, so the slow question to fontconfig is asked once
    // for a name while the program runs.
    static std::set<std::string> asked;
    if (!asked.insert(family).second)
        return;
    FcPattern* wanted = FcPatternBuild(nullptr, FC_FAMILY, FcTypeString, family.c_str(), nullptr);
    // FcFontMatch expects both substitutions to have been made on the pattern; without them the
    // match need not be the one that the system's settings would give.
    FcConfigSubstitute(nullptr, wanted, FcMatchPattern);
    FcDefaultSubstitute(wanted);
    FcResult result;
    FcPattern* found = FcFontMatch(nullptr, wanted, &result);
    FcChar8* name = nullptr;
    bool isThere = false;
    std::string nearest = "none";
    // One font can carry several family names, for example in different languages. Any exact match
    // counts as found; otherwise the last name listed goes into the log, or "none" when nothing
    // matched at all.
    for (int i = 0; found && FcPatternGetString(found, FC_FAMILY, i, &name) == FcResultMatch; ++i)
    {
        nearest = reinterpret_cast<const char*>(name);
        isThere = isThere || nearest == family;
    }
    if (!isThere)
        LogWarning("The font \"{}\" is missing; \"{}\" takes its place", family, nearest);
    if (found)
        FcPatternDestroy(found);
    FcPatternDestroy(wanted);
}

// Made at the first call and kept until the program ends, so all layouts share one font map and
// one set of font options.
PangoContext* SharedContext()
{
    static PangoContext* const context = []
    {
        PangoContext* made = pango_font_map_create_context(pango_cairo_font_map_get_default());
        // Han characters share code points across languages; this asks for their Japanese shapes.
        pango_context_set_language(made, pango_language_from_string("ja"));
        cairo_font_options_t* options = cairo_font_options_create();
        // Gray smoothing leaves no coloured fringes, which would show on a transparent picture.
        // With hinting off, shapes and widths grow evenly with the scale, so a layout measured
        // once in design units also holds when Draw enlarges it.
        cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
        cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
        cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
        pango_cairo_context_set_font_options(made, options);
        cairo_font_options_destroy(options);
        return made;
    }();
    return context;
}

// Gives null for a link, which changes nothing in how the letters look; the constructor turns
// links into areas instead. The caller owns the attribute until it is inserted into a list.
PangoAttribute* MakeAttribute(const TextSpan& span)
{
    switch (span.kind)
    {
    case TextSpan::Kind::Bold:
        return pango_attr_weight_new(PANGO_WEIGHT_BOLD);
    case TextSpan::Kind::Italic:
        return pango_attr_style_new(PANGO_STYLE_ITALIC);
    case TextSpan::Kind::Underline:
        return pango_attr_underline_new(PANGO_UNDERLINE_SINGLE);
    case TextSpan::Kind::Size:
        // An absolute size is in the layout's own units, not in points, just like the font size in
        // Set. Pango counts in 1/1024 units, so 24 becomes 24576.
        return pango_attr_size_new_absolute(int(span.size * PANGO_SCALE));
    case TextSpan::Kind::Color:
    {
        const auto channel = [](float value) { return guint16(value * 65535 + 0.5f); };
        return pango_attr_foreground_new(channel(span.color.r), channel(span.color.g), channel(span.color.b));
    }
    case TextSpan::Kind::Link:
        break;
    }
    return nullptr;
}

// The list takes ownership of the attribute. An attribute goes behind those with the same start,
// so of two spans that open at one place the later one holds.
void Insert(PangoAttrList* list, PangoAttribute* attribute, const TextSpan& span)
{
    attribute->start_index = guint(span.from);
    attribute->end_index = guint(span.to);
    pango_attr_list_insert(list, attribute);
}

float FromPango(int units)
{
    return float(units) / PANGO_SCALE;
}

/// The largest letters between two bytes.
float LargestSize(const MarkedText& text, int from, int to, float usual)
{
    // Later spans overwrite earlier ones, so the innermost of nested sizes counts, as it does in
    // what Pango draws.
    const auto sizeAt = [&](int byte)
    {
        float size = usual;
        for (const TextSpan& span : text.spans)
            if (span.kind == TextSpan::Kind::Size && span.from <= byte && byte < span.to)
                size = span.size;
        return size;
    };
    // The size can change just where a span begins or ends, so the line's start and the edges
    // inside it are enough to look at. With usual letters of 24 and a span of 40 over bytes 5 to 8
    // of a line from 0 to 10, the sizes tried are 24, 40 and 24, and 40 wins. An empty line takes
    // the size at its start.
    float largest = sizeAt(from);
    for (const TextSpan& span : text.spans)
        if (span.kind == TextSpan::Kind::Size)
            for (const int change : {span.from, span.to})
                if (change > from && change < to)
                    largest = std::max(largest, sizeAt(change));
    return largest;
}

} // namespace

// The pointer holds one reference, so a new layout in Set or the end of the TextLayout lets the
// old one go.
void TextLayout::FreeLayout::operator()(_PangoLayout* layout) const
{
    g_object_unref(layout);
}

TextLayout::TextLayout(TextLayout&&) noexcept = default;
TextLayout& TextLayout::operator=(TextLayout&&) noexcept = default;
TextLayout::~TextLayout() = default;

// The order matters. Shrinking comes first, so that text is cut just when even the smallest size
// is too large, and phrases are tried on what is left after the cut. Links come last because their
// areas depend on the final lines.
TextLayout::TextLayout(std::string_view text, const TextStyle& style) : _style(style)
{
    LogMissingFamily(style.family);
    MarkedText marked = style.rich ? ReadMarkup(text) : PlainText(text);
    Set(marked, style.size);
    if (style.smallestSize > 0 && !Fits())
        FindLargestSize(marked);
    if (style.ellipsis && !Fits())
        CutToFit(marked);
    // Without wrapping there is one line for each paragraph, that is one more than there are line
    // breaks. More lines than that mean Pango has wrapped somewhere, and just then can phrases
    // make a difference.
    if (style.keepsPhrases && std::ssize(_lines) > std::ranges::count(marked.text, '\n') + 1)
        WrapAtPhrases(marked);

    for (const TextSpan& span : marked.spans)
    {
        if (span.kind != TextSpan::Kind::Link)
            continue;
        const int first = CharacterOf(span.from);
        _links.push_back({span.link, Parts(first, CharacterOf(span.to) - first)});
    }
}

// A box of 0 sets no limit, so Fits holds at once and the text is neither wrapped at a width,
// shrunk nor cut. The style is a copy, which leaves the caller's box alone.
Vec2 TextLayout::PreferredSize(std::string_view text, TextStyle style)
{
    style.width = 0;
    style.height = 0;
    return TextLayout(text, style).Size();
}

// Sizes between two entries are interpolated: 22 lies halfway from 20 to 24, so its height is
// halfway from 28 to 36, which is 32. Below the table the first ratio holds, so 12 gives 16.5,
// rounded to 17; above it the height is 1.2 times the size. The entries must stay in rising order
// of size.
float TextLayout::LineHeight(float size)
{
    static constexpr Vec2 table[] = {{16, 22}, {18, 26}, {20, 28}, {24, 36}, {28, 44},
                                     {30, 44}, {36, 46}, {40, 50}, {60, 72}};
    if (size <= table[0].x)
        return std::round(size * table[0].y / table[0].x);
    for (std::size_t i = 1; i < std::size(table); ++i)
        if (size <= table[i].x)
            return std::round(
                std::lerp(table[i - 1].y, table[i].y, (size - table[i - 1].x) / (table[i].x - table[i - 1].x)));
    return std::round(size * 1.2f);
}

// Starts from a new layout each time, so no width or attribute of an earlier round lingers.
// _fontSize is stored first because Measure reads it. The ends of phrases are bytes in rising
// order; when there are none, Pango breaks lines by its own rules.
void TextLayout::Set(const MarkedText& text, float fontSize, const std::vector<int>& phraseEnds)
{
    _fontSize = fontSize;
    _layout.reset(pango_layout_new(SharedContext()));
    PangoLayout* layout = _layout.get();

    PangoFontDescription* font = pango_font_description_new();
    pango_font_description_set_family(font, _style.family.c_str());
    pango_font_description_set_absolute_size(font, fontSize * PANGO_SCALE);
    pango_font_description_set_weight(font, _style.bold ? PANGO_WEIGHT_BOLD : PANGO_WEIGHT_NORMAL);
    pango_layout_set_font_description(layout, font);
    pango_font_description_free(font);

    pango_layout_set_text(layout, text.text.data(), int(text.text.size()));
    if (!text.spans.empty() || _style.letterSpacing != 0 || !phraseEnds.empty())
    {
        PangoAttrList* attributes = pango_attr_list_new();
        // Inserted without a range, the spacing covers the whole text.
        if (_style.letterSpacing != 0)
            pango_attr_list_insert(attributes, pango_attr_letter_spacing_new(int(_style.letterSpacing * PANGO_SCALE)));
        for (const TextSpan& span : text.spans)
        {
            if (PangoAttribute* attribute = MakeAttribute(span))
                Insert(attributes, attribute, span);
            if (span.kind == TextSpan::Kind::Color) // 0 would mean "not set"
                Insert(attributes, pango_attr_foreground_alpha_new(guint16(std::max(1.0f, span.color.a * 65535))),
                       span);
        }
        // Each phrase gets a stretch of its own in which no line may break, so breaks remain
        // possible where two stretches meet. Ends at 9 and 15 give 0 to 9 and 9 to 15. They must
        // not be merged into one, or that break would be lost too.
        for (int from = 0; const int end : phraseEnds)
        {
            PangoAttribute* whole = pango_attr_allow_breaks_new(false);
            whole->start_index = guint(std::exchange(from, end));
            whole->end_index = guint(end);
            pango_attr_list_insert(attributes, whole);
        }
        pango_layout_set_attributes(layout, attributes);
        pango_attr_list_unref(attributes);
    }
    // Without a width Pango breaks just at the ends of paragraphs. Rounding up keeps the box from
    // losing a fraction of a unit, and a word that is too long for a line may break between its
    // characters.
    if (_style.wraps && _style.width > 0)
    {
        pango_layout_set_width(layout, int(std::ceil(_style.width * PANGO_SCALE)));
        pango_layout_set_wrap(layout, PANGO_WRAP_WORD_CHAR);
    }
    Measure(text);
}

// A phrase that may not break can stick out of the box, and wrapping at phrases can take more
// lines. So long phrases are tried first, then short ones, and if neither fits, the last Set goes
// back to ordinary wrapping.
void TextLayout::WrapAtPhrases(const MarkedText& text)
{
    for (const PhraseLength length : {PhraseLength::Clause, PhraseLength::Word})
    {
        Set(text, _fontSize, PhraseEnds(text.text, length));
        if (Fits())
            return;
    }
    Set(text, _fontSize);
}

void TextLayout::Measure(const MarkedText& text)
{
    _starts.clear();
    // In UTF-8 the bytes after the first of a character have the form 10xxxxxx and are skipped.
    // "aあ" gives 0 and 1, and the end adds 4: two characters and three entries. That last entry
    // lets the place behind the text be looked up like any other.
    for (int byte = 0; byte < int(text.text.size()); ++byte)
        if ((text.text[byte] & 0xc0) != 0x80)
            _starts.push_back(byte);
    _starts.push_back(int(text.text.size()));

    _lines.clear();
    _size = {};
    // Even an empty text has one line in Pango, so _lines is not empty and a caret has a place to
    // stand.
    for (const GSList* item = pango_layout_get_lines_readonly(_layout.get()); item; item = item->next)
    {
        auto* line = static_cast<PangoLayoutLine*>(item->data);
        PangoRectangle extent;
        pango_layout_line_get_extents(line, nullptr, &extent);
        // A line's length leaves out the line break that ends it. "ab\ncd" gives lines of first 0,
        // count 2 and first 3, count 2, so character 2 belongs to neither.
        const int from = line->start_index;
        const int to = from + line->length;
        const float size = LargestSize(text, from, to, _fontSize);
        const float height = LineHeight(size) + _style.lineSpacing;
        const float width = FromPango(extent.width);
        // Japanese letters fill a square whose middle is 0.38 of its side above the baseline.
        const float baseline = -_size.y - height / 2 - 0.38f * size;
        const int first = CharacterOf(from);
        _lines.push_back({first, CharacterOf(to) - first, {{0, -_size.y - height}, {width, -_size.y}}, baseline});
        _size = {std::max(_size.x, width), _size.y + height};
    }

    const float boxWidth = _style.width > 0 ? _style.width : _size.x;
    const float boxHeight = _style.height > 0 ? _style.height : _size.y;
    // The alignments count as 0, 1 and 2 halves of the free room, so the order of their enums
    // matters. A line of 120 in a box of 200 moves by 0, 40 or 80. Text larger than the box has
    // negative room and sticks out at the other side, or at both when it is centred.
    const float down = std::round((boxHeight - _size.y) * float(_style.down) / 2);
    for (Line& line : _lines)
    {
        const Vec2 move((boxWidth - line.area.max.x) * float(_style.across) / 2, -down);
        line.area = {line.area.min + move, line.area.max + move};
        line.baseline -= down;
    }
}

// The half unit of tolerance keeps rounding from making a text too large for a box of just its own
// size. A side of 0 or less sets no limit.
bool TextLayout::Fits() const
{
    constexpr float tolerance = 0.5f;
    return (_style.width <= 0 || _size.x <= _style.width + tolerance) &&
           (_style.height <= 0 || _size.y <= _style.height + tolerance);
}

// Halves the range between a size taken as fitting and one known to be too large. From 12 to 24,
// where 20 is the largest that fits, it tries 18, 21, 19 and 20. The smallest size is not tested,
// so the text may still be too large afterwards. Letters with a size tag of their own do not
// shrink.
void TextLayout::FindLargestSize(const MarkedText& text)
{
    float fitting = _style.smallestSize;
    float tooLarge = _style.size;
    while (tooLarge - fitting > 1)
    {
        const float middle = std::floor((fitting + tooLarge) / 2);
        // Rounding down can fall below a smallest size with a fraction: between 12.1 and 13.2 the
        // middle becomes 12. Going on would try the same size again and again.
        if (middle <= fitting)
            break;
        Set(text, middle);
        (Fits() ? fitting : tooLarge) = middle;
    }
    Set(text, fitting);
}

/// Keeps as many characters as fit together with the dots; what is cut off counts no more.
void TextLayout::CutToFit(MarkedText& text)
{
    // Both are copies because every trial replaces the text and, through Measure, _starts.
    const MarkedText whole = text;
    const std::vector<int> starts = _starts;
    const auto cutAt = [&](int characters)
    {
        text.text = whole.text.substr(0, starts[characters]) + "…";
        Set(text, _fontSize);
    };
    // With ten characters of which six fit beside the dots, 5, 7 and 6 are tried. No characters at
    // all is taken as fitting without a test, so in a very small box the dots alone remain.
    int fitting = 0;
    int tooMany = Length();
    while (tooMany - fitting > 1)
    {
        const int middle = (fitting + tooMany) / 2;
        cutAt(middle);
        (Fits() ? fitting : tooMany) = middle;
    }
    // The last trial may have been one that was too long, so the best one is set again.
    cutAt(fitting);
    const int end = int(text.text.size());
    // A span that ran past the cut now ends with the dots, and one that began behind them becomes
    // empty. WrapAtPhrases and the links use these bytes next.
    for (TextSpan& span : text.spans)
    {
        span.from = std::min(span.from, end);
        span.to = std::min(span.to, end);
    }
}

// A byte inside a character gives the character after it: with starts 0, 1 and 4, both 2 and 4
// give 2.
int TextLayout::CharacterOf(int byte) const
{
    return int(std::ranges::lower_bound(_starts, byte) - _starts.begin());
}

// The id belongs to this layout and lasts no longer than its links. Where areas overlap, the link
// opened first wins.
const std::string* TextLayout::LinkAt(Vec2 point) const
{
    for (const Link& link : _links)
        for (const Rect& area : link.areas)
            if (area.Contains(point))
                return &link.id;
    return nullptr;
}

TextLayout::Caret TextLayout::CaretAt(int character) const
{
    character = std::clamp(character, 0, Length());
    std::size_t index = 0;
    // Takes the last line that begins at or before the character, so at a wrap the caret stands at
    // the start of the next line, not at the end of the one before.
    while (index + 1 < _lines.size() && _lines[index + 1].first <= character)
        ++index;
    const Line& line = _lines[index];
    int x = 0;
    pango_layout_line_index_to_x(pango_layout_get_line_readonly(_layout.get(), int(index)), _starts[character], 0, &x);
    return {{line.area.min.x + FromPango(x), line.area.max.y}, line.area.Size().y};
}

int TextLayout::CharacterAt(Vec2 point) const
{
    std::size_t index = 0;
    // Goes down until a line's lower edge lies below the point. A point above the text ends in the
    // first line and one under it in the last.
    while (index + 1 < _lines.size() && point.y < _lines[index].area.min.y)
        ++index;
    const Line& line = _lines[index];
    int byte = 0;
    int trailing = 0;
    pango_layout_line_x_to_index(pango_layout_get_line_readonly(_layout.get(), int(index)),
                                 int((point.x - line.area.min.x) * PANGO_SCALE), &byte, &trailing);
    // Pango names the character that was hit, and trailing is above 0 when the point lies in its
    // further half, which moves the place behind it. The result stays within the line that was
    // hit.
    return std::min(CharacterOf(byte) + trailing, line.first + line.count);
}

std::vector<Rect> TextLayout::Parts(int first, int count) const
{
    std::vector<Rect> parts;
    const int end = std::min(first + count, Length());
    for (std::size_t i = 0; i < _lines.size(); ++i)
    {
        const Line& line = _lines[i];
        const int from = std::max(first, line.first);
        const int to = std::min(end, line.first + line.count);
        if (from >= to)
            continue;
        PangoLayoutLine* set = pango_layout_get_line_readonly(_layout.get(), int(i));
        const auto edge = [&](int character)
        {
            int x = 0;
            pango_layout_line_index_to_x(set, _starts[character], 0, &x);
            return line.area.min.x + FromPango(x);
        };
        parts.push_back({{edge(from), line.area.min.y}, {edge(to), line.area.max.y}});
    }
    return parts;
}

// Gathers lines from the top until one more would pass HighestBand. At scale 2, lines of 36 take
// 72 pixels: fourteen make 1008, and the fifteenth would make 1080, so it begins a new band. A
// line that is too high by itself still gets a band.
std::vector<TextLayout::Band> TextLayout::Bands(float scale) const
{
    std::vector<Band> bands;
    for (int i = 0; i < int(_lines.size()); ++i)
    {
        const Rect& line = _lines[i].area;
        if (bands.empty() || (bands.back().area.max.y - line.min.y) * scale > HighestBand)
            bands.push_back({i, i, line});
        Band& band = bands.back();
        band.endLine = i + 1;
        band.area = {{std::min(band.area.min.x, line.min.x), line.min.y},
                     {std::max(band.area.max.x, line.max.x), band.area.max.y}};
    }
    return bands;
}

// Goes over the lines twice or three times: first to find what they touch, then to stroke the
// outlines and fill the letters. The area returned comes from the rounded pixel edges, so the
// sprite lands where the layout says, although the picture is cut close to the letters.
TextPicture TextLayout::Draw(float scale, const Band& band) const
{
    // The pixels that letters and outlines touch, with one to spare; y downwards from here on.
    float left = 1e9f, top = 1e9f, right = -1e9f, bottom = -1e9f;
    const auto forEachLine = [&](auto&& visit)
    {
        // Pango's list and _lines come from the same layout in the same order, so they are walked
        // side by side.
        const GSList* item = g_slist_nth(pango_layout_get_lines_readonly(_layout.get()), guint(band.firstLine));
        for (const Line& line : std::span(_lines).subspan(band.firstLine, band.endLine - band.firstLine))
        {
            visit(static_cast<PangoLayoutLine*>(item->data), line.area.min.x, -line.baseline);
            item = item->next;
        }
    };
    forEachLine(
        [&](PangoLayoutLine* line, float x, float y)
        {
            PangoRectangle ink;
            pango_layout_line_get_extents(line, &ink, nullptr);
            if (ink.width <= 0 || ink.height <= 0)
                return;
            left = std::min(left, x + FromPango(ink.x));
            right = std::max(right, x + FromPango(ink.x + ink.width));
            top = std::min(top, y + FromPango(ink.y));
            bottom = std::max(bottom, y + FromPango(ink.y + ink.height));
        });
    // Nothing but spaces leaves no ink, and then there is no picture to make.
    if (left >= right)
        return {};
    // The four pixels left out are for one spare pixel at each side and for rounding both edges
    // outwards. Letters 2000 wide without an outline get at most 4092 / 2000, about 2.05 pixels a
    // unit, whatever was asked for.
    scale = std::min(scale, (LargestPicture - 4) / (std::max(right - left, bottom - top) + _style.outlineWidth));
    const float spare = _style.outlineWidth / 2 + 1 / scale;
    const int x = int(std::floor((left - spare) * scale));
    const int y = int(std::floor((top - spare) * scale));
    const int width = std::min(LargestPicture, int(std::ceil((right + spare) * scale)) - x);
    const int height = std::min(LargestPicture, int(std::ceil((bottom + spare) * scale)) - y);

    Picture picture(width, height);
    // The surface borrows the picture's memory, so the picture must stay in place until the
    // surface is destroyed.
    cairo_surface_t* surface =
        cairo_image_surface_create_for_data(picture.pixels.data(), CAIRO_FORMAT_ARGB32, width, height, width * 4);
    cairo_t* cairo = cairo_create(surface);
    // Moving before scaling makes the distance count in pixels: a point p lands at p * scale - x.
    cairo_translate(cairo, -x, -y);
    cairo_scale(cairo, scale, scale);
    if (_style.outlineWidth > 0)
    {
        const Color& color = _style.outline;
        cairo_set_source_rgba(cairo, color.r, color.g, color.b, color.a);
        cairo_set_line_width(cairo, _style.outlineWidth);
        cairo_set_line_join(cairo, CAIRO_LINE_JOIN_ROUND);
        // The outlines of all lines are gathered into one path and stroked once, so
        // half-transparent ones do not darken where they overlap. The letters come afterwards and
        // cover the inner half of the stroke.
        forEachLine(
            [&](PangoLayoutLine* line, float x, float y)
            {
                cairo_move_to(cairo, x, y);
                pango_cairo_layout_line_path(cairo, line);
            });
        cairo_stroke(cairo);
    }
    const Color& color = _style.color;
    cairo_set_source_rgba(cairo, color.r, color.g, color.b, color.a);
    forEachLine(
        [&](PangoLayoutLine* line, float x, float y)
        {
            cairo_move_to(cairo, x, y);
            // Letters under a color tag take that color; the source set above serves the rest.
            pango_cairo_show_layout_line(cairo, line);
        });
    cairo_destroy(cairo);
    cairo_surface_destroy(surface);

    // Cairo keeps blue first.
    for (std::size_t at = 0; at < picture.pixels.size(); at += 4)
        std::swap(picture.pixels[at], picture.pixels[at + 2]);

    const Vec2 corner(float(x) / scale, -float(y) / scale);
    const Vec2 size(float(width) / scale, float(height) / scale);
    return {Sprite(Texture::Make(std::move(picture)), scale),
            {{corner.x, corner.y - size.y}, {corner.x + size.x, corner.y}}};
}

} // namespace engine
