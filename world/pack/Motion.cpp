/*
 * Reads the keys of a recipe's element and tells its pose at any time. The constructor spreads the
 * attributes of each key over four lists, and At looks up each list by itself, so a key that sets
 * only alpha does not disturb a movement. Value searches by time, which is why the constructor
 * refuses keys that go back in time. Pose::Around turns the result into a map for drawing.
 */
#include "world/pack/Motion.h"

#include <numbers>
#include <stdexcept>

namespace pack
{

namespace
{

[[noreturn]] void Refuse(pugi::xml_attribute attribute, std::string_view why)
{
    throw std::runtime_error(fmt::format("{}=\"{}\" of a key {}", attribute.name(), attribute.value(), why));
}

/// Two numbers, or one that counts for both.
Vec2 ReadPair(pugi::xml_attribute attribute)
{
    float numbers[2];
    if (ParseNumbers(attribute.value(), numbers))
        return {numbers[0], numbers[1]};
    if (!ParseNumbers(attribute.value(), std::span(numbers, 1)))
        Refuse(attribute, "should be one or two numbers");
    return {numbers[0], numbers[0]};
}

} // namespace

Affine Pose::Around(Vec2 pivot) const
{
    const float angle = rotation * std::numbers::pi_v<float> / 180;
    const float cos = std::cos(angle), sin = std::sin(angle);
    const Affine turned{cos * scale.x, sin * scale.x,    -sin * scale.y,
                        cos * scale.y, pivot.x + move.x, pivot.y + move.y};
    // Read from the right: the pivot goes to the origin, is scaled and turned there, and comes
    // back with the move added. So the pivot lands on pivot + move at any angle.
    return turned * Affine{.tx = -pivot.x, .ty = -pivot.y};
}

Motion::Motion(pugi::xml_node element)
    : _from(element.attribute("from").as_float()), _until(element.attribute("until").as_float(INFINITY))
{
    const std::map<std::string_view, Keys*> values{
        {"move", &_move}, {"scale", &_scale}, {"rotation", &_rotation}, {"alpha", &_alpha}};
    for (const pugi::xml_node key : element.children("key"))
    {
        const float time = key.attribute("time").as_float();
        Ease ease = Ease::InOutSine;
        if (const pugi::xml_attribute name = key.attribute("ease");
            name && !ParseField(FieldTypeOf<Ease>(), name.value(), &ease))
            Refuse(name, "is not known");
        for (const pugi::xml_attribute attribute : key.attributes())
        {
            const std::string_view name = attribute.name();
            if (name == "time" || name == "ease")
                continue;
            if (!values.contains(name))
                Refuse(attribute, "is none of move, scale, rotation and alpha");
            Keys& keys = *values.at(name);
            // Each list is compared with its own last key only. Equal times are allowed and make a
            // jump, since from that time on the later key counts.
            if (!keys.empty() && time < keys.back().time)
                Refuse(key.attribute("time"), "lies before that of the one above");
            keys.push_back({time, ReadPair(attribute), ease});
        }
    }
}

Vec2 Motion::Value(const Keys& keys, float time, Vec2 otherwise)
{
    if (keys.empty())
        return otherwise;
    const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    // Before the first key its value holds already, and after the last key that one stays.
    if (next == keys.begin())
        return next->value;
    const Key& last = next[-1];
    if (next == keys.end())
        return last.value;
    // The ease belongs to the key ahead. The divisor is above 0, because next lies after `time`
    // and last does not. From 0 at second 1 to 10 at second 3, second 2 is Eased(0.5) of the way.
    return last.value +
           (next->value - last.value) * float(Eased(next->ease, (time - last.time) / (next->time - last.time)));
}

Pose Motion::At(float time) const
{
    // Frame times are rounded quotients, so one that falls a hair short of a limit counts as
    // having reached it. As `until` is exclusive, a layer until 2 and one from 2 change places in
    // the same frame.
    constexpr float Rounding = 1e-4f;
    if (time + Rounding < _from || time + Rounding >= _until)
        return {.alpha = 0};
    return {.move = Value(_move, time, {}),
            .scale = Value(_scale, time, {1, 1}),
            .rotation = Value(_rotation, time, {}).x,
            .alpha = std::clamp(Value(_alpha, time, {1, 1}).x, 0.0f, 1.0f)};
}

} // namespace pack
