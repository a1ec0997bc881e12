/*
 * Keeps the tree of nodes and takes nodes and components through life, layout, updates, drawing
 * and their end. Liveness flows down from the root: a node is live while it is active under a live
 * parent, a component while it is enabled on a live node. Setters only mark rectangles and world
 * transforms stale, and these are worked out when next asked for. Updating, arranging and ending
 * go through shared lists, which the Tree functions work through, so destruction asked for in the
 * middle of a walk waits. No lock guards the lists or the root, so all of this belongs on one
 * thread.
 */
#include "engine/base/Node.h"

#include "engine/base/Guarded.h"
#include "engine/base/Log.h"

#include <numbers>

namespace engine
{

namespace
{

/// Arranging one may change the size of another; a few rounds settle any sound layout.
constexpr int ArrangeRounds = 8;

struct Lists
{
    std::vector<Component*> updating; // held: stays readable until it is dropped from the list
    std::vector<Ptr<Node>> toArrange;
    std::vector<Ptr<Node>> doomed;
    std::vector<Ptr<Component>> doomedComponents;
};
Lists lists;

} // namespace

// ---- Components on their node ----

void Component::SetEnabled(bool enabled)
{
    _enabled = enabled;
    RefreshLife();
}

// Compares the wanted state with the present one, so it may be called after any change. The new
// state is stored before the steps run, so a step that calls back in here sees it. Created runs
// once in a component's life, Enabled each time it comes alive.
void Component::RefreshLife()
{
    const bool live = _enabled && _node && _node->_live;
    if (live == _live)
        return;
    _live = live;
    Redraw();
    if (!live)
    {
        GuardedIn(*this, [this] { Disabled(); });
        return;
    }
    if (!std::exchange(_created, true))
        GuardedIn(*this, [this] { Created(); });
    if (!_live)
        return; // it switched itself off
    GuardedIn(*this, [this] { Enabled(); });
    // A component switched off and on within a frame is still listed, and the flag keeps it from
    // being listed twice. Tree::Update gives back the hold.
    if (_updates && !_listedForUpdate)
    {
        _listedForUpdate = true;
        Hold();
        lists.updating.push_back(this);
    }
    if (ArrangesChildren())
        _node->RequestArrange();
}

// Only lists the component; Tree::DestroyDoomed ends it.
void Component::Destroy()
{
    lists.doomedComponents.push_back(this);
}

/// The component's end; its node has let go of it or is ending too.
void Component::EndHere()
{
    // Destroyed answers Created: a component that never came alive gets neither.
    if (_created)
        GuardedIn(*this, [this] { Destroyed(); });
    EndLife();
    _subscriptions.clear();
    if (_destroyed)
        _destroyed->Cancel();
}

// ---- Nodes in the tree ----

Node& Node::Create(std::string name, Node& parent)
{
    Node* node = new Node(std::move(name));
    node->SetParent(parent);
    return *node;
}

Node::~Node()
{
    assert(_children.empty() && _components.empty()); // a node ends by Destroy, in the tree or not
}

void Node::Detach()
{
    if (!_parent)
        return;
    std::erase(_parent->_children, this);
    _parent->RequestArrange();
    _parent = nullptr;
}

void Node::SetParent(Node& parent, bool keepPlace)
{
    assert(&parent != this);
    // A copy, because World() returns a reference to a value that is worked out anew under the new
    // parent.
    const Affine before = keepPlace ? World() : Affine();
    if (_parent != &parent)
    {
        Detach();
        _parent = &parent;
        parent._children.push_back(this);
        parent.RequestArrange();
    }
    if (keepPlace)
    {
        // World is parent times local, so the parent's inverse gives the local transform. Only
        // position, rotation and scale are taken from it; with stretched anchors the size still
        // follows the new parent.
        const Affine inner = parent.World().Inverse() * before;
        _scale.x = std::hypot(inner.a, inner.b);
        // A negative determinant means mirroring, which is always put on y. Scale (-2, 3) without
        // rotation comes back as (2, -3) turned by 180 degrees, which is the same transform.
        _scale.y = std::hypot(inner.c, inner.d) * (inner.a * inner.d < inner.b * inner.c ? -1.f : 1.f);
        _rotation = std::atan2(inner.b, inner.a) * 180 / std::numbers::pi_v<float>;
        SetLocalPosition({inner.tx, inner.ty});
    }
    // Needed even after SetLocalPosition: scale and rotation were written directly, and an
    // unchanged position returns early without marking anything.
    GeometryChanged(true);
    RefreshLife();
}

int Node::SiblingIndex() const
{
    return static_cast<int>(std::ranges::find(_parent->_children, this) - _parent->_children.begin());
}

void Node::SetSiblingIndex(int index)
{
    auto& siblings = _parent->_children;
    std::erase(siblings, this);
    // The index counts the siblings without this node. Of three children, index 5 is clamped to 2,
    // which is the end.
    siblings.insert(siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size())), this);
    _parent->RequestArrange();
    Component::Redraw();
}

void Node::SetActive(bool active)
{
    if (_active == active)
        return;
    _active = active;
    if (_parent)
        _parent->RequestArrange();
    RefreshLife();
}

void Node::RefreshLife()
{
    const bool live = _active && _parent && _parent->_live;
    // Nothing below can change if this node does not, so the walk stops here.
    if (live == _live)
        return;
    _live = live;
    Component::Redraw();

    // The steps of life may add, move and destroy as they like, so this walks over what was there.
    Hold();
    const auto components = _components;
    const auto children = _children;
    for (Component* component : components)
        component->Hold();
    for (Node* child : children)
        child->Hold();
    for (Component* component : components)
    {
        // A child or component that has moved away meanwhile is skipped, but its hold is still
        // released. Each call reads the current state, so if a step switches this node off
        // halfway, the remaining ones are not brought to life.
        if (component->_node == this)
            component->RefreshLife();
        component->Release();
    }
    for (Node* child : children)
    {
        if (child->_parent == this)
            child->RefreshLife();
        child->Release();
    }
    Release();
}

void Node::Attach(Component& component)
{
    assert(!component._node);
    component._node = this;
    Hold(); // a task of the component may outlive the node and still ask for it
    // Of several components that come first, the one attached last stands in front. On a live node
    // the component comes alive before Attach returns.
    _components.insert(component.ComesFirst() ? _components.begin() : _components.end(), &component);
    component.RefreshLife();
}

void Node::Destroy()
{
    // Keeps the node from being listed twice.
    if (std::exchange(_doomed, true))
        return;
    lists.doomed.push_back(this);
    if (_parent)
        _parent->RequestArrange(); // the gap closes in the frame in which it opens
}

// Ends the whole subtree at once. Switching off comes before detaching, so that Disabled still
// finds the parent; all Destroyed steps run before Dissolve takes the subtree apart. The hold
// keeps this node's memory until the last line.
void Node::DestroyNow()
{
    if (!Exists())
        return;
    Hold();
    _active = false;
    RefreshLife();
    Detach();
    End();
    Dissolve();
    Component::Redraw();
    Release();
}

void Node::DestroyChildren()
{
    // Destroy only lists the child and leaves _children as it is, so this loop is not disturbed.
    for (Node* child : _children)
        child->Destroy();
}

/// Children first, so that a component finds its own node whole when it ends.
void Node::End()
{
    // By index, because a Destroyed step may add to these vectors, which would invalidate
    // iterators.
    for (std::size_t i = 0; i < _children.size(); ++i)
        _children[i]->End();
    for (std::size_t i = 0; i < _components.size(); ++i)
        _components[i]->EndHere();
    EndLife();
}

/// Lets go of all that has ended. Memory stays where a task still runs in it.
void Node::Dissolve()
{
    for (Node* child : std::exchange(_children, {}))
    {
        child->_parent = nullptr;
        child->Dissolve();
    }
    for (Component* component : std::exchange(_components, {}))
        component->Release();
    Release();
}

// Each part of the path may lie at any depth below the one before, and direct children are tried
// before deeper ones. For "A/B" only the first A found is searched for B. Null when nothing
// matches; the node itself is never a match.
Node* Node::Find(std::string_view path) const
{
    const auto slash = path.find('/');
    if (slash != std::string_view::npos)
    {
        const Node* step = Find(path.substr(0, slash));
        return step ? step->Find(path.substr(slash + 1)) : nullptr;
    }
    for (Node* child : _children)
        if (child->name == path)
            return child;
    for (const Node* child : _children)
        if (Node* found = child->Find(path))
            return found;
    return nullptr;
}

std::string Node::Path() const
{
    // The topmost node's name is left out unless it is asked for itself: Play under Menu under
    // Root gives "Menu/Play".
    return _parent && _parent->_parent ? _parent->Path() + "/" + name : name;
}

// ---- The rectangle ----

void Node::SetAnchors(Vec2 min, Vec2 max)
{
    if (_anchorMin == min && _anchorMax == max)
        return;
    _anchorMin = min;
    _anchorMax = max;
    GeometryChanged(true);
}

void Node::SetPivot(Vec2 pivot)
{
    if (_pivot == pivot)
        return;
    _pivot = pivot;
    GeometryChanged(false);
}

void Node::SetPosition(Vec2 position)
{
    if (_position == position)
        return;
    _position = position;
    GeometryChanged(false);
}

void Node::SetSizeDelta(Vec2 size)
{
    if (_sizeDelta == size)
        return;
    _sizeDelta = size;
    GeometryChanged(true);
}

void Node::SetScale(Vec3 scale)
{
    if (_scale == scale)
        return;
    _scale = scale;
    GeometryChanged(false);
}

void Node::SetRotation(float degrees)
{
    if (_rotation == degrees)
        return;
    _rotation = degrees;
    GeometryChanged(false);
}

void Node::Stretch()
{
    SetAnchors({0, 0}, {1, 1});
    SetOffsets({}, {});
}

// Offsets are measured from the anchors to the edges. Stretched, with min 10, max -20 and pivot
// 0.5, the size delta is -30 and the position 10 - 15 = -5; in a parent 100 wide that leaves a
// width of 70. The size must be set first, as the position uses it.
void Node::SetOffsets(Vec2 min, Vec2 max)
{
    SetSizeDelta(max - min);
    SetPosition(min + _sizeDelta * _pivot);
}

Vec2 Node::Size() const
{
    Place();
    return _size;
}

void Node::SetSize(Vec2 size)
{
    const Vec2 parentSize = _parent ? _parent->Size() : Vec2();
    // Takes off what the anchors contribute: for 150 in a parent of 200 with anchors 0 to 1 the
    // delta is -50. The size still follows when the parent's changes later.
    SetSizeDelta(size - (_anchorMax - _anchorMin) * parentSize);
}

Rect Node::Area() const
{
    // In the node's own coordinates the pivot is the origin: width 100 with pivot 0.25 reaches
    // from -25 to 75.
    const Vec2 size = Size();
    const Vec2 min = size * _pivot * -1;
    return {min, min + size};
}

Vec2 Node::LocalPosition() const
{
    if (!_parent)
        return _position;
    // The pivot picks a point between the two anchors, and the position is counted from there. The
    // result is relative to the parent's pivot.
    const Vec2 anchor = _anchorMin + (_anchorMax - _anchorMin) * _pivot;
    return _parent->Area().min + anchor * _parent->Size() + _position;
}

void Node::SetLocalPosition(Vec2 position)
{
    // Moving by the difference leaves the anchors' share untouched.
    SetPosition(_position + (position - LocalPosition()));
}

Vec2 Node::WorldPosition() const
{
    const Affine& world = World();
    return {world.tx, world.ty};
}

void Node::SetWorldPosition(Vec2 position)
{
    SetLocalPosition(_parent ? _parent->ToLocal(position) : position);
}

const Affine& Node::World() const
{
    Place();
    return _world;
}

// Moving, turning or scaling affects only transforms; a new size may also call for arranging here,
// in stretched descendants and in the parent.
void Node::GeometryChanged(bool sizeChanged)
{
    Component::Redraw();
    MarkStale();
    if (sizeChanged)
    {
        RequestArrangeBelow();
        if (_parent)
            _parent->RequestArrange();
    }
}

/// Here, and in all that changes its size with this node.
void Node::RequestArrangeBelow()
{
    RequestArrange();
    for (Node* child : _children)
        if (child->_anchorMin != child->_anchorMax)
            child->RequestArrangeBelow();
}

void Node::MarkStale()
{
    // This relies on Place, which brings the parent up to date before a child, so nothing fresh
    // lies below a stale node.
    if (_stale)
        return; // and so is everything below
    _stale = true;
    for (Node* child : _children)
        child->MarkStale();
}

void Node::Place() const
{
    if (!_stale)
        return;
    _stale = false;
    // Without a parent the node is the origin: its own position, scale and rotation are ignored.
    if (!_parent)
    {
        _size = _sizeDelta;
        _world = {};
        return;
    }
    _parent->Place();
    // Anchors 0.25 to 0.75 in a parent of 400 with a delta of 20 give 220. The parent's _size is
    // read directly, hence its Place first.
    _size = (_anchorMax - _anchorMin) * _parent->_size + _sizeDelta;
    const Vec2 at = LocalPosition();
    if (_rotation == 0)
    {
        _world = _parent->_world * Affine{_scale.x, 0, 0, _scale.y, at.x, at.y};
        return;
    }
    const float angle = _rotation * std::numbers::pi_v<float> / 180;
    const float sine = std::sin(angle);
    const float cosine = std::cos(angle);
    _world =
        _parent->_world * Affine{cosine * _scale.x, sine * _scale.x, -sine * _scale.y, cosine * _scale.y, at.x, at.y};
}

void Node::RequestArrange()
{
    if (_arrangeRequested)
        return;
    // A request is dropped when no live component arranges here, which is why RefreshLife asks
    // again when such a component comes alive.
    const bool arranges = std::ranges::any_of(_components, [](const Component* component)
                                              { return component->_live && component->ArrangesChildren(); });
    if (!arranges)
        return;
    _arrangeRequested = true;
    lists.toArrange.push_back(this);
}

// Arranges this subtree without waiting for Tree::ArrangeAll, and stops early after a round in
// which nothing was due.
void Node::ArrangeNow()
{
    ArrangeHere();
    for (int round = 0; round < ArrangeRounds && ArrangeWhatIsDue(); ++round)
    {
    }
}

bool Node::ArrangeWhatIsDue()
{
    bool wasDue = _arrangeRequested;
    if (wasDue)
        ArrangeHere();
    // The right side is evaluated even when wasDue is already true, so no live child is passed
    // over.
    for (std::size_t i = 0; i < _children.size(); ++i)
        wasDue |= _children[i]->_live && _children[i]->ArrangeWhatIsDue();
    return wasDue;
}

void Node::ArrangeHere()
{
    const auto components = _components;
    for (Component* component : components)
        if (component->_live && component->ArrangesChildren())
            GuardedIn(*component, [component] { component->Arrange(); });
    // Cleared last on purpose: giving a child a new size requests arranging its parent, and that
    // echo ends here. Cleared first, the node could list itself again in every round.
    _arrangeRequested = false;
}

// ---- The tree in a frame ----

namespace
{
Node* root = nullptr;
}

Node& Tree::Root()
{
    if (!root)
    {
        root = new Node("Root");
        // Set directly, since RefreshLife makes a node live only under a live parent.
        root->_live = true;
        root->_sizeDelta = {1280, 720};
    }
    return *root;
}

void Tree::SetScreenSize(Vec2 size)
{
    Root().SetSizeDelta(size);
}

std::vector<Node*> Tree::FindAllWithTag(std::string_view tag)
{
    std::vector<Node*> found;
    // Parents come before their children, and an inactive node hides everything below it.
    const auto search = [&](this auto self, Node& node) -> void
    {
        if (!node.IsActive())
            return;
        if (node.tag == tag)
            found.push_back(&node);
        for (Node* child : node.Children())
            self(*child);
    };
    search(Root());
    return found;
}

void Tree::Update()
{
    // What is enabled meanwhile has its first turn in the next frame.
    const std::size_t count = lists.updating.size();
    // By index, because the steps may enable components and so grow the list. Started runs once,
    // right before the first Update, and may switch the component off, hence the second check.
    for (std::size_t i = 0; i < count; ++i)
    {
        Component* component = lists.updating[i];
        if (component->_live && !std::exchange(component->_started, true))
            GuardedIn(*component, [component] { component->Started(); });
        if (component->_live)
            GuardedIn(*component, [component] { component->Update(); });
    }
    std::erase_if(lists.updating,
                  [](Component* component)
                  {
                      const bool stays = component->_live && component->_updates;
                      if (!stays)
                      {
                          component->_listedForUpdate = false;
                          component->Release();
                      }
                      return !stays;
                  });
}

void Tree::ArrangeAll()
{
    for (int round = 0; round < ArrangeRounds && !lists.toArrange.empty(); ++round)
    {
        // Requests made while arranging land in the emptied list and wait for the next round.
        const auto nodes = std::exchange(lists.toArrange, {});
        for (const Ptr<Node>& node : nodes)
            if (node)
                node->ArrangeHere();
    }
    // What is still due after the last round is given up. With the flag left set, RequestArrange
    // would ignore these nodes from then on.
    for (const Ptr<Node>& node : lists.toArrange)
        if (node)
            node->_arrangeRequested = false;
    lists.toArrange.clear();
}

void Tree::DestroyDoomed()
{
    // Steps that run while things end may doom more, so this goes on until both lists are empty.
    while (!lists.doomed.empty() || !lists.doomedComponents.empty())
    {
        const auto components = std::exchange(lists.doomedComponents, {});
        for (const Ptr<Component>& component : components)
        {
            if (!component)
                continue;
            Component& ending = *component;
            Node& node = ending.GetNode();
            // Disabled and Destroyed run while the component is still on its node; only then is it
            // taken off and released.
            ending.SetEnabled(false);
            ending.EndHere();
            std::erase(node._components, &ending);
            ending.Release();
        }
        const auto nodes = std::exchange(lists.doomed, {});
        for (const Ptr<Node>& node : nodes)
            if (node)
                node->DestroyNow();
    }
}

// Children are drawn over their parent, later siblings over earlier ones. DrawOver runs backwards,
// so components A and B enclose the children: A, B, children, B, A. A child with its own canvas is
// left out here, and FindCanvases finds it.
void Tree::Draw(Node& node, DrawList& list)
{
    for (Component* component : node._components)
        if (component->_live)
            component->Draw(list);
    for (Node* child : node._children)
        if (child->_live && !HasCanvas(*child))
            Draw(*child, list);
    for (auto component = node._components.rbegin(); component != node._components.rend(); ++component)
        if ((*component)->_live)
            (*component)->DrawOver(list);
}

bool Tree::HasCanvas(const Node& node)
{
    return std::ranges::any_of(node._components,
                               [](const Component* component) { return component->_live && component->IsCanvas(); });
}

std::vector<Node*> Tree::FindCanvases()
{
    std::vector<Node*> found;
    const auto search = [&](this auto self, Node& node) -> void
    {
        if (!node._live)
            return;
        if (HasCanvas(node))
            found.push_back(&node);
        for (Node* child : node._children)
            self(*child);
    };
    search(Root());
    return found;
}

void Tree::Clear()
{
    if (!root)
        return;
    // Each DestroyNow takes the child out of the list, so the last one is fetched anew each time.
    while (!root->_children.empty())
        root->_children.back()->DestroyNow();
    root->DestroyNow();
    DestroyDoomed();
    Update(); // drops what the update list still holds
    // Only now, because a step that calls Tree::Root() during the end would otherwise create a new
    // root.
    root = nullptr;
    lists = {};
}

} // namespace engine
