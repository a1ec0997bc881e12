#pragma once

#include "engine/base/Component.h"
#include "engine/base/Geometry.h"

namespace engine
{

/// One place in the tree: a rectangle inside its parent, with components and children.
///
/// The rectangle hangs on two anchors, points of the parent from (0,0), its lower left, to (1,1). `size` is added to
/// the distance of the anchors, and `position` is that of the pivot, from the same point between the anchors.
class Node final : public Object
{
public:
    std::string name;
    std::string tag;

    /// A node that is no part of the tree until it gets a parent.
    explicit Node(std::string name) : name(std::move(name)) {}

    static Node& Create(std::string name, Node& parent);

    /// This node and all below it once more as its layout describes them, not as they are by now; active, and the last
    /// child of the parent. What it names or calls outside itself is looked for from there.
    Node& Copy(Node& parent) const;
    Node& Copy() const { return Copy(*_parent); }

    Node* Parent() const { return _parent; }
    const std::vector<Node*>& Children() const { return _children; }
    const std::vector<Component*>& Components() const { return _components; }

    /// Moves the node below another, as its last child. With `keepPlace` it stays where it is on the screen, else its
    /// position now counts from the new parent.
    void SetParent(Node& parent, bool keepPlace = false);
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    void ToFront() { SetSiblingIndex(static_cast<int>(_parent->_children.size()) - 1); }

    bool IsActive() const { return _active; }
    bool IsActiveInTree() const { return _live; }
    void SetActive(bool active);

    /// Takes effect at the end of the frame.
    void Destroy();
    bool IsDoomed() const { return _doomed; }
    void DestroyNow();
    void DestroyChildren();

    template<class T>
    T& Add()
    {
        T* component = new T;
        Attach(*component);
        return *component;
    }
    void Attach(Component& component);

    template<class T>
    T* Get() const
    {
        for (Component* component : _components)
            if (T* wanted = dynamic_cast<T*>(component))
                return wanted;
        return nullptr;
    }
    /// On this node or, depth first, below it.
    template<class T>
    T* GetInChildren(bool alsoInactive = true) const
    {
        if (!alsoInactive && !_active)
            return nullptr;
        if (T* own = Get<T>())
            return own;
        for (const Node* child : _children)
            if (T* found = child->GetInChildren<T>(alsoInactive))
                return found;
        return nullptr;
    }
    template<class T>
    void CollectInChildren(std::vector<T*>& into, bool alsoInactive = true) const
    {
        if (!alsoInactive && !_active)
            return;
        for (Component* component : _components)
            if (T* wanted = dynamic_cast<T*>(component))
                into.push_back(wanted);
        for (const Node* child : _children)
            child->CollectInChildren(into, alsoInactive);
    }
    /// On this node or the nearest one above it.
    template<class T>
    T* GetInParents() const
    {
        for (const Node* node = this; node; node = node->_parent)
            if (T* wanted = node->Get<T>())
                return wanted;
        return nullptr;
    }

    /// "Header/Title" by steps from here, or "Title" anywhere below, the nearest first.
    Node* Find(std::string_view path) const;
    /// "MainScene/Page/Header", for log lines.
    std::string Path() const;

    // The rectangle
    Vec2 AnchorMin() const { return _anchorMin; }
    Vec2 AnchorMax() const { return _anchorMax; }
    Vec2 Pivot() const { return _pivot; }
    Vec2 Position() const { return _position; }
    Vec2 SizeDelta() const { return _sizeDelta; }
    Vec3 Scale() const { return _scale; }
    float Rotation() const { return _rotation; }
    void SetAnchors(Vec2 min, Vec2 max);
    void SetPivot(Vec2 pivot);
    void SetPosition(Vec2 position);
    void SetX(float x) { SetPosition({x, _position.y}); }
    void SetY(float y) { SetPosition({_position.x, y}); }
    void SetSizeDelta(Vec2 size);
    void SetScale(Vec3 scale);
    void SetScale(float scale) { SetScale({scale, scale, 1}); }
    void SetRotation(float degrees);
    /// Covers the whole parent.
    void Stretch();
    /// The parent's lower left to ours, and the parent's upper right to ours.
    Vec2 OffsetMin() const { return _position - _sizeDelta * _pivot; }
    Vec2 OffsetMax() const { return OffsetMin() + _sizeDelta; }
    void SetOffsets(Vec2 min, Vec2 max);

    Vec2 Size() const;
    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    /// Sets the size as it shows, whatever the anchors.
    void SetSize(Vec2 size);
    void SetWidth(float width) { SetSize({width, Height()}); }
    void SetHeight(float height) { SetSize({Width(), height}); }
    /// The rectangle seen from its own pivot.
    Rect Area() const;

    /// The pivot seen from the parent's pivot.
    Vec2 LocalPosition() const;
    void SetLocalPosition(Vec2 position);
    Vec2 WorldPosition() const;
    void SetWorldPosition(Vec2 position);
    const Affine& World() const;
    Vec2 ToWorld(Vec2 local) const { return World().Apply(local); }
    Vec2 ToLocal(Vec2 world) const { return World().Inverse().Apply(world); }

    /// Has the components that arrange children do it before the next drawing.
    void RequestArrange();
    /// Does it at once, here and wherever it is due below, for who needs the sizes now.
    void ArrangeNow();

private:
    friend class Component;
    friend class Layout;
    friend class Tree;
    ~Node() override;

    void RefreshLife();
    void GeometryChanged(bool sizeChanged);
    void RequestArrangeBelow();
    void ArrangeHere();
    bool ArrangeWhatIsDue();
    void MarkStale();
    void Place() const;
    void Detach();
    void End();
    void Dissolve();

    std::shared_ptr<void> _element; // of the layout that it was made from
    Node* _parent = nullptr;
    std::vector<Node*> _children;
    std::vector<Component*> _components;
    bool _active = true;
    bool _live = false;
    bool _doomed = false;
    bool _arrangeRequested = false;

    Vec2 _anchorMin{0.5f, 0.5f};
    Vec2 _anchorMax{0.5f, 0.5f};
    Vec2 _pivot{0.5f, 0.5f};
    Vec2 _position;
    Vec2 _sizeDelta;
    Vec3 _scale{1, 1, 1};
    float _rotation = 0;

    // Worked out when asked for.
    mutable bool _stale = true;
    mutable Vec2 _size;
    mutable Affine _world;
};

/// The one tree of the program and what happens to it in a frame.
class Tree
{
public:
    /// The root covers the screen; its middle is the world's origin.
    static Node& Root();
    static void SetScreenSize(Vec2 size);

    /// All active nodes with the tag, in tree order.
    static std::vector<Node*> FindAllWithTag(std::string_view tag);

    template<class T>
    static T* FindFirst()
    {
        return Root().GetInChildren<T>(false);
    }

    /// Rises whenever something that shows has changed.
    static long Changes() { return _changes; }

    // The steps of a frame, called by the engine.
    static void Update();
    static void ArrangeAll();
    static void DestroyDoomed();

    /// Draws a node and all below it, down to the next canvases.
    static void Draw(Node& node, DrawList& list);
    /// All active nodes with a canvas, in tree order.
    static std::vector<Node*> FindCanvases();

    /// Destroys everything, for tests and the end of the program.
    static void Clear();

private:
    friend class Node;
    friend class Component;

    static bool HasCanvas(const Node& node);

    inline static long _changes = 1;
};

template<class T>
T* Component::Get() const
{
    return _node->Get<T>();
}

/// The same component on a Copy of its node.
template<class T>
T& CopyOf(const T& component)
{
    return *component.GetNode().Copy().template Get<T>();
}

inline void Component::Redraw()
{
    ++Tree::_changes;
}

} // namespace engine
