/*
 * Finds things on the screen as a player would see them, by their text, name, path or component
 * class, and tells where they can be touched. Each walks the tree, Matching keeps the visible
 * nodes that fit, FindAll narrows them by neighbour, place and number, and Reach asks Touch what
 * lies on top at the middle of each. Nothing is remembered between calls, so an answer holds only
 * until the next frame.
 */
#include "Screen.h"

#include "engine/view/draw/TextMarkup.h"
#include "engine/view/ui/Canvas.h"
#include "engine/view/ui/CanvasGroup.h"
#include "engine/view/ui/ClipRect.h"
#include "engine/view/ui/Label.h"
#include "engine/view/ui/Touch.h"

namespace
{

using Thing = Screen::Thing;

// Takes in all four corners, because a turned or mirrored node can have any of them outermost.
Rect Bounds(const Node& node)
{
    const Rect area = node.Area();
    Rect bounds{node.ToWorld(area.min), node.ToWorld(area.min)};
    for (const Vec2 corner : {area.max, Vec2{area.min.x, area.max.y}, Vec2{area.max.x, area.min.y}})
    {
        const Vec2 at = node.ToWorld(corner);
        bounds = {{std::min(bounds.min.x, at.x), std::min(bounds.min.y, at.y)},
                  {std::max(bounds.max.x, at.x), std::max(bounds.max.y, at.y)}};
    }
    return bounds;
}

// Rectangles that do not meet give a negative size: 0 to 10 and 20 to 30 become 20 to 10. IsSeen
// relies on this to find too little shown.
Rect Common(const Rect& a, const Rect& b)
{
    return {{std::max(a.min.x, b.min.x), std::max(a.min.y, b.min.y)},
            {std::min(a.max.x, b.max.x), std::min(a.max.y, b.max.y)}};
}

/// The part of the screen in which the node can show.
Rect WindowOf(const Node& node)
{
    Rect window = Tree::Root().Area();
    // The node's own clip counts, but the walk ends at the nearest canvas, and clips there or
    // above it are left out.
    for (const Node* above = &node; above && !above->Get<Canvas>(); above = above->Parent())
        if (const auto* clip = above->Get<ClipRect>(); clip && clip->IsEnabled())
            window = Common(window, Bounds(*above));
    return window;
}

// The middle of the visible part: of a button from 0 to 100 that is cut off at 60, the point is
// 30.
Vec2 Middle(const Node& node)
{
    return Common(Bounds(node), WindowOf(node)).Centre();
}

// A node counts as below itself, and null is below nothing.
bool IsBelow(const Node* node, const Node& ancestor)
{
    while (node && node != &ancestor)
        node = node->Parent();
    return node;
}

bool IsControl(const Node& node)
{
    return node.Get<PressHandler>() || node.Get<ClickHandler>();
}

std::vector<Node*> Matching(const Thing& thing)
{
    const auto slash = thing.word.rfind('/');
    // Without a slash, rfind gives npos, and adding 1 wraps to 0, which leaves the whole word as
    // the name.
    const std::string_view name = std::string_view(thing.word).substr(slash + 1);
    const ComponentClass* type = thing.isText ? nullptr : ComponentClass::Find(thing.word);
    const auto fits = [&](const Node& node)
    {
        if (thing.isText)
        {
            const std::string text = Screen::TextOf(node);
            return !text.empty() && (thing.isWhole ? text == thing.word : text.contains(thing.word));
        }
        // "Popup/Ok" needs a node named Ok whose path ends in these words. The name is compared
        // first, as building a path for every node would cost more.
        if (node.name == name && (slash == std::string::npos || node.Path().ends_with(thing.word)))
            return Screen::IsSeen(node);
        const auto isOfType = [&](const Component* component) { return type->IsInstance(*component); };
        return type && std::ranges::any_of(node.Components(), isOfType) && Screen::IsSeen(node);
    };
    std::vector<Node*> found;
    Screen::Each(
        [&](Node& node)
        {
            if (fits(node))
                found.push_back(&node);
        });
    return found;
}

/// Those that share the smallest piece of the tree with the neighbour.
std::vector<Node*> Nearest(const std::vector<Node*>& nodes, const Node* neighbour)
{
    // Climbs from the neighbour and stops at the first ancestor with a match below it; all matches
    // there are returned. A null neighbour gives none.
    std::vector<Node*> nearest;
    for (const Node* around = neighbour; around && nearest.empty(); around = around->Parent())
        std::ranges::copy_if(nodes, std::back_inserter(nearest), [&](Node* node) { return IsBelow(node, *around); });
    return nearest;
}

/// Lists use their cells again, so the tree does not tell the order.
void SortAsRead(std::vector<Node*>& nodes)
{
    // From top to bottom first, then each row from left to right. A row holds the nodes whose
    // centre is not below the bottom edge of its first one: if that edge is at 80, a centre at 90
    // belongs to the row and one at 75 begins the next.
    std::ranges::sort(nodes, std::greater(), [](Node* node) { return Bounds(*node).Centre().y; });
    for (auto row = nodes.begin(); row != nodes.end();)
    {
        const float bottom = Bounds(**row).min.y;
        const auto next = std::find_if(row + 1, nodes.end(), [&](Node* n) { return Bounds(*n).Centre().y < bottom; });
        std::ranges::sort(row, next, {}, [](Node* node) { return Bounds(*node).Centre().x; });
        row = next;
    }
}

} // namespace

std::string Thing::Text() const
{
    std::string text = isText ? fmt::format("{}\"{}\"", isWhole ? "=" : "", word) : word;
    if (nth > 0)
        text += fmt::format("[{}]", nth);
    if (other)
        text += (relation == Relation::In ? " in " : " beside ") + other->Text();
    return text;
}

// Goes through the last canvas and the last child first, and children before their parent, so what
// is drawn later is found earlier. A canvas within another is skipped in the walk, since it has
// its own turn in the list and would be visited twice.
void Screen::Each(const std::function<void(Node&)>& visit)
{
    const std::vector<Node*> canvases = Canvas::InOrder();
    const auto walk = [&](this const auto& self, Node& node) -> void
    {
        const auto& children = node.Children();
        for (auto child = children.rbegin(); child != children.rend(); ++child)
            if ((*child)->IsActiveInTree() && std::ranges::find(canvases, *child) == canvases.end())
                self(**child);
        visit(node);
    };
    for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas)
        walk(**canvas);
}

/// Half of it shows, or it fills half of its window.
bool Screen::IsSeen(const Node& node)
{
    if (CanvasGroup::Over(&node).alpha < 0.05f)
        return false;
    const Rect bounds = Bounds(node);
    // A label without width still shows its text around its point, so it must not be dropped as
    // too thin.
    const bool standsAroundPoint = node.Width() <= 0 && node.World().a != 0 && node.Get<Label>();
    if (bounds.Size().x <= 1 && !standsAroundPoint)
        return false;
    const Rect window = WindowOf(node);
    const Rect shown = Common(bounds, window);
    const auto isEnough = [&](float Vec2::* axis)
    {
        const float room = window.max.*axis - window.min.*axis;
        // A node of 100 in a window of 400 has to show 50, while a list of 1000 there needs only
        // 200. Both axes must pass.
        return room > 0 && shown.max.*axis - shown.min.*axis >= std::min(bounds.Size().*axis, room) / 2;
    };
    return isEnough(&Vec2::x) && isEnough(&Vec2::y);
}

std::string Screen::TextOf(const Node& node)
{
    const auto* label = node.Get<Label>();
    if (!label || !label->IsActiveAndEnabled() || label->GetText().empty() || label->GetAlpha() < 0.05f ||
        !IsSeen(node))
        return {};
    // Without the markup, so that a script can name the words as they are read.
    return ReadMarkup(label->GetText()).text;
}

// Beside looks at the first match of the other thing only, while In accepts any of them as the
// place. When the other thing is missing, nothing is found.
std::vector<Node*> Screen::FindAll(const Thing& thing)
{
    std::vector<Node*> found = Matching(thing);
    if (thing.other && thing.relation == Thing::Relation::Beside)
        found = Nearest(found, Find(*thing.other));
    else if (thing.other)
    {
        const std::vector<Node*> places = FindAll(*thing.other);
        std::erase_if(found, [&](Node* node)
                      { return std::ranges::none_of(places, [&](Node* place) { return IsBelow(node, *place); }); });
    }
    // Numbers count from 1 in reading order, and 0 leaves all matches in the order of Each. Too
    // few matches give none, so a caller can go on waiting for the rest.
    if (thing.nth == 0)
        return found;
    if (std::ssize(found) < thing.nth)
        return {};
    SortAsRead(found);
    return {found[thing.nth - 1]};
}

Node* Screen::Find(const Thing& thing)
{
    const std::vector<Node*> found = FindAll(thing);
    return found.empty() ? nullptr : found.front();
}

std::optional<Vec2> Screen::Reach(Node& node)
{
    const Vec2 point = Middle(node);
    Node* top = Touch::TopAt(point);
    // A touch may land on an icon within the node, or the node may be a label within a button.
    // Only something from another branch is in the way.
    if (top && (IsBelow(&node, *top) || IsBelow(top, node)))
        return point;
    return std::nullopt;
}

std::optional<Vec2> Screen::Reach(const Thing& thing)
{
    std::optional<Vec2> best;
    int bestRank = -1;
    for (Node* node : FindAll(thing))
    {
        const auto point = Reach(*node);
        if (!point)
            continue;
        // A control counts 2 and a text that fits exactly 1. A button that merely contains the
        // word thus beats a plain label that equals it, and among equals the first found stays.
        const int rank = 2 * IsControl(*Touch::TopAt(*point)) + (thing.isText && TextOf(*node) == thing.word);
        if (rank > bestRank)
        {
            best = point;
            bestRank = rank;
        }
    }
    return best;
}

std::vector<std::pair<Node*, Vec2>> Screen::Controls()
{
    std::vector<std::pair<Node*, Vec2>> controls;
    Each(
        [&](Node& node)
        {
            if (!(IsControl(node) || node.Get<DragHandler>()) || !IsSeen(node))
                return;
            // The middle of a sheet lies under its popup.
            const Rect shown = Common(Bounds(node), WindowOf(node));
            // Tries the middle, then a point 3% in from the lower left corner. A press or click
            // handler must be on top itself, while a node that only drags may be covered by its
            // own content.
            for (const Vec2 point : {shown.Centre(), shown.min + shown.Size() * 0.03f})
                if (const Node* top = Touch::TopAt(point); IsControl(node) ? top == &node : IsBelow(top, node))
                {
                    controls.emplace_back(&node, point);
                    return;
                }
        });
    return controls;
}

std::string Screen::Texts()
{
    std::string all;
    Each(
        [&](Node& node)
        {
            if (const std::string text = TextOf(node); !text.empty())
                all += fmt::format("\n    {}/{}: {}", node.Parent()->name, node.name, text);
        });
    return all;
}

// Pixels count from the top left downwards and the world upwards, hence the turned y. In an area
// from -640,-360 to 640,360 the pixel 640,360 is the point 0,0.
Vec2 Screen::FromPixels(Vec2 pixels)
{
    const Rect area = Tree::Root().Area();
    return {area.min.x + pixels.x, area.max.y - pixels.y};
}

Vec2 Screen::ToPixels(Vec2 world)
{
    const Rect area = Tree::Root().Area();
    return {world.x - area.min.x, area.max.y - world.y};
}
