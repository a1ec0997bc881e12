#pragma once

#include "engine/view/ui/Align.h"
#include "engine/view/ui/Graphic.h"

namespace engine
{

/// What a group does with the width or height of its children.
NAMED_ENUM(ChildSize, int, Own, Preferred, Fill)

/// Places the active children of its node. It hangs them on the node's upper left corner.
class LayoutGroup : public Component, public Measured, public Animated
{
public:
    Vec2 PreferredSize(float width = 0) const final;

    FIELDS(Component, _padding, _align)

protected:
    bool ArrangesChildren() const override { return true; }
    void Arrange() final;
    void FieldAnimated(const void*) override { GetNode().RequestArrange(); }

    struct Item
    {
        Node* node;
        Vec2 at; // from the upper left corner to the right and downwards
        Vec2 size;
    };
    /// Sets places and sizes, as if there were no padding, and returns what all take together. A room of 0 is as much
    /// as is needed.
    virtual Vec2 PlaceItems(std::vector<Item>& items, Vec2 room) const = 0;

    template<class T>
    void Set(T& field, std::type_identity_t<T> value)
    {
        field = std::move(value);
        GetNode().RequestArrange();
    }

    Align _align;

private:
    std::vector<Item> Items() const;

    Insets _padding;
    Vec2 _lastPreferred;
};

/// Children side by side or one below the other. Those that fill share the room that is left.
class LineGroup : public LayoutGroup
{
public:
    FIELDS(LayoutGroup, _spacing, _childWidth, _childHeight)

protected:
    Vec2 PlaceLine(std::vector<Item>& items, Vec2 room, float Vec2::* along, float Vec2::* across) const;

private:
    float _spacing = 0;
    ChildSize _childWidth = ChildSize::Own;
    ChildSize _childHeight = ChildSize::Own;
};

class HorizontalGroup final : public LineGroup
{
protected:
    Vec2 PlaceItems(std::vector<Item>& items, Vec2 room) const override
    {
        return PlaceLine(items, room, &Vec2::x, &Vec2::y);
    }
};

class VerticalGroup final : public LineGroup
{
protected:
    Vec2 PlaceItems(std::vector<Item>& items, Vec2 room) const override
    {
        return PlaceLine(items, room, &Vec2::y, &Vec2::x);
    }
};

/// Children of one size in rows.
class GridGroup final : public LayoutGroup
{
public:
    /// 0: as many as fit.
    void SetColumns(int columns) { Set(_columns, columns); }

    FIELDS(LayoutGroup, _columns, _cellSize, _spacing)

protected:
    Vec2 PlaceItems(std::vector<Item>& items, Vec2 room) const override;

private:
    int _columns = 0;
    Vec2 _cellSize{100, 100};
    Vec2 _spacing;
};

/// Says to groups what its node would like, in place of what the node holds.
class LayoutElement final : public Component
{
public:
    bool ignored = false; // stays where it is
    float width = 0;      // 0: what the node holds
    float height = 0;

    FIELDS(Component, ignored, width, height)
};

/// Gives its node the size of what it holds: a text, a picture or a group. The node grows away from the corner of its
/// parent on which it hangs.
class FitToContent final : public Component
{
public:
    FIELDS(Component, _width, _height, _maxWidth)

protected:
    bool ComesFirst() const override { return true; } // a group then finds the size settled
    bool ArrangesChildren() const override { return true; }
    void Arrange() override;

private:
    bool _width = true;
    bool _height = true;
    float _maxWidth = 0; // above 0: text is wrapped there
};

} // namespace engine
