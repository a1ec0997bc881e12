#pragma once

#include "engine/base/Ease.h"
#include "engine/base/Geometry.h"

#include <pugixml.hpp>

namespace pack
{

/// How a layer of a movie stands at one moment, compared with where its recipe puts it.
struct Pose
{
    Vec2 move; // y downwards
    Vec2 scale{1, 1};
    float rotation = 0; // degrees, clockwise
    float alpha = 1;

    bool IsSeen() const { return alpha > 0 && std::abs(scale.x * scale.y) > 1e-6f; }
    Affine Around(Vec2 pivot) const;

    friend bool operator==(const Pose&, const Pose&) = default;
};

/// The keys of a layer or group, and the time in which it shows. Throws std::runtime_error for what cannot be read.
class Motion
{
public:
    explicit Motion(pugi::xml_node element);

    Pose At(float time) const;

private:
    struct Key
    {
        float time;
        Vec2 value;
        Ease ease; // on the way to it
    };
    using Keys = std::vector<Key>;

    static Vec2 Value(const Keys& keys, float time, Vec2 otherwise);

    Keys _move, _scale, _rotation, _alpha;
    float _from;
    float _until;
};

} // namespace pack
