#include "world/pack/Recipe.h"

#include <sstream>
#include <stdexcept>

namespace pack
{

namespace
{

template<std::size_t Count>
std::optional<std::array<float, Count>> Numbers(pugi::xml_node element, const char* name)
{
    const pugi::xml_attribute attribute = element.attribute(name);
    std::array<float, Count> numbers{};
    if (!attribute)
        return std::nullopt;
    if (!ParseNumbers(attribute.value(), numbers))
        throw std::runtime_error(fmt::format("{}=\"{}\" should be {} numbers", name, attribute.value(), Count));
    return numbers;
}

/// Of a picture that nobody gave a size.
constexpr Vec2 StandInSize{128, 128};

struct NoDrawing : std::runtime_error
{
    explicit NoDrawing(const std::string& name) : runtime_error("no drawing " + name) {}
};

/// A drawing by its path below drawings/, or with a "/" in front, by that below assets/.
const std::string& ReadDrawing(Inputs& inputs, const std::string& name)
{
    const std::string* drawing = inputs.Read((name.starts_with('/') ? name.substr(1) : "drawings/" + name) + ".svg");
    if (!drawing)
        throw NoDrawing(name);
    return *drawing;
}

std::string ReadStyles(Inputs& inputs, std::string_view names)
{
    std::string styles;
    std::istringstream words{std::string(names)};
    for (std::string name; words >> name;)
    {
        const std::string* style = inputs.Read("drawings/styles/" + name + ".css");
        if (!style)
            throw std::runtime_error("there is no style " + name);
        styles += *style;
    }
    return styles;
}

/// A layer's own drawing, or the SVG that stands in the recipe itself.
std::string LayerDrawing(pugi::xml_node layer, Inputs& inputs, Vec2 whole)
{
    if (std::string_view(layer.name()) != "svg")
        return ReadDrawing(inputs, layer.attribute("drawing").value());
    pugi::xml_document document;
    pugi::xml_node svg = document.append_copy(layer);
    const auto setDefault = [&](const char* name, const std::string& value)
    {
        if (!svg.attribute(name))
            svg.append_attribute(name) = value.c_str();
    };
    setDefault("xmlns", "http://www.w3.org/2000/svg");
    setDefault("width", fmt::format("{}", whole.x));
    setDefault("height", fmt::format("{}", whole.y));
    return TextOf(svg);
}

void TakeSides(pugi::xml_node recipe, const char* name, Insets& insets)
{
    const pugi::xml_attribute attribute = recipe.attribute(name);
    if (!attribute)
        return;
    const auto given = ParseInsets(attribute.value());
    if (!given)
        throw std::runtime_error(fmt::format("{}=\"{}\" should be one or four numbers", name, attribute.value()));
    insets = *given;
}

std::vector<float> SidesOf(const Insets& insets)
{
    if (insets == Insets())
        return {};
    return {insets.left, insets.top, insets.right, insets.bottom};
}

} // namespace

std::optional<Layer> ReadLayer(pugi::xml_node layer, Inputs& inputs, Vec2 whole)
{
    if (const pugi::xml_attribute drawing = layer.attribute("drawing"); drawing && !*drawing.value())
        return std::nullopt;
    const std::string drawing = LayerDrawing(layer, inputs, whole);
    Canvas::Place place;
    if (const auto at = Numbers<2>(layer, "at"))
        place.at = {(*at)[0], (*at)[1]};
    if (const auto size = Numbers<2>(layer, "size"))
        place.size = {(*size)[0], (*size)[1]};
    else
        place.size = ReadDrawingFacts(drawing).size * layer.attribute("scale").as_float(1);
    if (const auto window = Numbers<4>(layer, "window"))
        place.window = Rect{{(*window)[0], (*window)[1]}, {(*window)[0] + (*window)[2], (*window)[1] + (*window)[3]}};
    place.corner = layer.attribute("corner").as_float();
    place.alpha = layer.attribute("alpha").as_float(1);
    place.rotation = layer.attribute("rotation").as_float();
    place.mirrored = layer.attribute("mirrored").as_bool();
    return Layer{drawing, ReadStyles(inputs, layer.attribute("style").value()), place};
}

std::string TextOf(pugi::xml_node element)
{
    std::ostringstream text;
    element.print(text, "", pugi::format_raw);
    return text.str();
}

PackedPicture MakePicture(pugi::xml_node recipe, const std::string& label, Inputs& inputs)
{
    PackedPicture picture;
    DrawingFacts facts;
    std::string whole;
    if (!recipe.first_child())
        facts.size = StandInSize;
    if (const pugi::xml_attribute drawing = recipe.attribute("drawing"))
    {
        try
        {
            whole = ReadDrawing(inputs, drawing.value());
            facts = ReadDrawingFacts(whole);
        }
        catch (const NoDrawing& missing)
        {
            picture.entry.lacks = missing.what();
            facts.size = StandInSize;
        }
    }
    if (const auto size = Numbers<2>(recipe, "size"))
        facts.size = {(*size)[0], (*size)[1]};
    TakeSides(recipe, "insets", facts.insets);
    TakeSides(recipe, "margin", facts.margin);
    facts.repeats = recipe.attribute("repeat").as_bool(facts.repeats);

    constexpr float Largest = 4096;
    if (!(facts.size.x >= 1 && facts.size.y >= 1 && facts.size.x <= Largest && facts.size.y <= Largest))
        throw std::runtime_error("the picture needs a size=\"width height\" of at most 4096");

    Canvas canvas(int(std::ceil(facts.size.x)), int(std::ceil(facts.size.y)));
    try
    {
        if (!whole.empty())
            canvas.Draw(whole, ReadStyles(inputs, recipe.attribute("style").value()), {.size = facts.size});
        for (const pugi::xml_node element : recipe.children())
            if (element.type() == pugi::node_element)
                if (const auto layer = ReadLayer(element, inputs, facts.size))
                    canvas.Draw(layer->svg, layer->styles, layer->place);
    }
    catch (const NoDrawing& missing)
    {
        picture.entry.lacks = missing.what();
    }
    if (whole.empty() && !recipe.first_child() && picture.entry.lacks.empty())
        picture.entry.lacks = "no source";
    if (!picture.entry.lacks.empty())
        canvas.Draw(LabelledSheet(label, facts.size), {}, {.size = facts.size});

    picture.entry.border = SidesOf(facts.insets);
    picture.entry.margin = SidesOf(facts.margin);
    picture.entry.repeats = facts.repeats;
    picture.png = canvas.Png();
    return picture;
}

} // namespace pack
