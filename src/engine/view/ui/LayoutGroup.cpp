/*
 * Arranges the children of a node in lines or grids, and fits a node to what it holds. A group
 * collects the children that take part, lets its subclass place them to the right and downwards
 * from zero, and then turns those places into node positions. Measuring runs the same placement
 * without touching the nodes, so the size a group asks for and its layout follow one rule.
 */
#include "engine/view/ui/LayoutGroup.h"

#include "engine/base/ComponentClass.h"

namespace engine
{

COMPONENT(HorizontalGroup)
COMPONENT(VerticalGroup)
COMPONENT(GridGroup)
COMPONENT(LayoutElement)
COMPONENT(FitToContent)

namespace
{

/// The largest that something on the node asks for; the node's own size when nothing does.
Vec2 PreferredSizeOf(const Node& node, float width)
{
    // Below zero means that nothing has asked yet, since a component may well ask for a size of 0.
    Vec2 size(-1, -1);
    for (const Component* component : node.Components())
        if (const auto* measured = dynamic_cast<const Measured*>(component))
        {
            const Vec2 asked = measured->PreferredSize(width);
            size = {std::max(size.x, asked.x), std::max(size.y, asked.y)};
        }
    if (size.x < 0)
        size = node.Size();
    if (const auto* element = node.Get<LayoutElement>())
    {
        size.x = element->width > 0 ? element->width : size.x;
        size.y = element->height > 0 ? element->height : size.y;
    }
    return size;
}

} // namespace

// ---- What all groups do ----

std::vector<LayoutGroup::Item> LayoutGroup::Items() const
{
    std::vector<Item> items;
    for (Node* child : GetNode().Children())
    {
        const auto* element = child->Get<LayoutElement>();
        if (child->IsActive() && !child->IsDoomed() && !(element && element->ignored))
            items.push_back({child, {}, {}});
    }
    return items;
}

Vec2 LayoutGroup::PreferredSize(float width) const
{
    // PlaceItems writes only to this temporary list, so measuring moves no node. The height is
    // left open, so children that would fill it count with their preferred height.
    std::vector<Item> items = Items();
    const Vec2 taken = PlaceItems(items, {std::max(0.0f, width - _padding.Across()), 0});
    return {taken.x + _padding.Across(), taken.y + _padding.Down()};
}

void LayoutGroup::Arrange()
{
    const Vec2 size = GetNode().Size();
    const Vec2 room(std::max(0.0f, size.x - _padding.Across()), std::max(0.0f, size.y - _padding.Down()));
    std::vector<Item> items = Items();
    const Vec2 taken = PlaceItems(items, room);
    // The alignment shares out the room left over: 200 wide, 120 taken and a share of 0.5 put the
    // children 40 in from the padding.
    const Vec2 corner(_padding.left + (room.x - taken.x) * _align.Left(),
                      _padding.top + (room.y - taken.y) * _align.Above());
    for (const Item& item : items)
    {
        Node& node = *item.node;
        node.SetAnchors({0, 1}, {0, 1});
        node.SetSizeDelta(item.size);
        const Vec2 at = corner + item.at;
        const Vec2 pivot = node.Pivot();
        // The position is that of the pivot and counts upwards, so y is negated: a child at 10
        // with height 40 and pivot 0.5 gets -10 - 20 = -30.
        node.SetPosition({at.x + item.size.x * pivot.x, -at.y - item.size.y * (1 - pivot.y)});
    }

    // Groups around this one go by what it would like.
    if (const Vec2 preferred = PreferredSize(); preferred != std::exchange(_lastPreferred, preferred))
        AskForRoom(GetNode());
}

// ---- Lines ----

Vec2 LineGroup::PlaceLine(std::vector<Item>& items, Vec2 room, float Vec2::* along, float Vec2::* across) const
{
    const float gaps = _spacing * std::max(0.0f, float(items.size()) - 1);
    // Widths first: the height of a text depends on its width.
    for (float Vec2::* side : {&Vec2::x, &Vec2::y})
    {
        const ChildSize rule = side == &Vec2::x ? _childWidth : _childHeight;
        // Without a known room there is nothing to fill, so Fill falls back to the preferred size.
        const bool fills = rule == ChildSize::Fill && room.*side > 0;
        for (Item& item : items)
        {
            if (rule == ChildSize::Own)
                item.size.*side = item.node->Size().*side;
            else if (!fills && side == &Vec2::x)
            {
                item.size.x = PreferredSizeOf(*item.node, 0).x;
                if (room.x > 0)
                    item.size.x = std::min(item.size.x, room.x);
            }
            else if (!fills)
                item.size.y = PreferredSizeOf(*item.node, item.size.x).y;
            else if (side == along)
                item.size.*side = std::max(0.0f, (room.*side - gaps) / float(items.size()));
            else
                item.size.*side = room.*side;
        }
    }

    Vec2 taken;
    for (const Item& item : items)
        taken.*across = std::max(taken.*across, item.size.*across);
    const float share = across == &Vec2::x ? _align.Left() : _align.Above();
    for (Item& item : items)
    {
        item.at.*along = taken.*along;
        item.at.*across = (taken.*across - item.size.*across) * share;
        taken.*along += item.size.*along + _spacing;
    }
    if (!items.empty())
        taken.*along -= _spacing;
    return taken;
}

// ---- Grids ----

Vec2 GridGroup::PlaceItems(std::vector<Item>& items, Vec2 room) const
{
    const Vec2 step = _cellSize + _spacing;
    const int count = int(items.size());
    int columns = _columns;
    // The last column needs no gap after it, hence the added spacing: a room of 320 with cells of
    // 100 and gaps of 10 gives 330.01 / 110, so 3 columns. The 0.01 keeps rounding from losing one
    // that just fits.
    if (columns <= 0)
        columns = room.x > 0 && step.x > 0 ? std::max(1, int((room.x + _spacing.x + 0.01f) / step.x)) : count;
    for (int i = 0; i < count; ++i)
    {
        items[i].at = step * Vec2{float(i % columns), float(i / columns)};
        items[i].size = _cellSize;
    }
    // A column count worked out above can be 0 here, and the line below divides by it.
    if (count == 0)
        return {};
    return step * Vec2{float(std::min(count, columns)), float((count + columns - 1) / columns)} - _spacing;
}

// ---- Fitting ----

void FitToContent::Arrange()
{
    Node& node = GetNode();
    Vec2 size = node.Size();
    if (_width)
    {
        size.x = PreferredSizeOf(node, 0).x;
        if (_maxWidth > 0)
            size.x = std::min(size.x, _maxWidth);
    }
    // The height waits until the width is settled and limited, because the height of wrapped text
    // depends on it.
    if (_height)
        size.y = PreferredSizeOf(node, size.x).y;
    const Vec2 growth = size - node.Size();
    node.SetSize(size);
    // Keeps the anchored edge in place: 20 of growth with the pivot at 0.5 and the anchor at 0
    // moves the node by 10.
    node.SetPosition(node.Position() + growth * (node.Pivot() - node.AnchorMin()));
}

} // namespace engine
