#pragma once

#include "engine/base/ComponentHooks.h"
#include "engine/base/Node.h"

namespace engine
{

/// What shows something in its node's rectangle.
class Graphic : public Component
{
public:
    const Color& GetColor() const { return _color; }
    void SetColor(const Color& color) { Change(_color, color); }
    float GetAlpha() const { return _color.a; }
    void SetAlpha(float alpha) { Change(_color.a, alpha); }

    /// Keeps touches from what lies behind it. Controls take theirs by themselves; a sheet over a page must say so.
    bool TakesTouches() const { return _takesTouches; }
    void SetTakesTouches(bool takes) { _takesTouches = takes; }

    FIELDS(Component, _color, _takesTouches)

protected:
    /// Sets a field. True if that changed it; then it is drawn anew.
    template<class T>
    static bool Change(T& field, std::type_identity_t<T> value)
    {
        if (field == value)
            return false;
        field = std::move(value);
        Redraw();
        return true;
    }

    Color _color;
    bool _takesTouches = false;
};

/// What would like to have a certain size.
struct Measured
{
    /// With a width, the height counts for that width; without, both are as much as it likes.
    virtual Vec2 PreferredSize(float width = 0) const = 0;

protected:
    ~Measured() = default;

    /// Has whoever places the node do it again.
    static void AskForRoom(Node& node)
    {
        node.RequestArrange();
        if (node.Parent())
            node.Parent()->RequestArrange();
    }
};

} // namespace engine
