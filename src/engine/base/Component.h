#pragma once

#include "engine/base/Event.h"
#include "engine/base/Task.h"

namespace engine
{

class Node;
class DrawList;

/// A part of what a node does. Its life, in order:
///     Created    once, when its node is first active in the tree; its layout fields are filled by then
///     Enabled    whenever the component and its node become active
///     Started    once, before its first Update
///     Update     once per frame while enabled
///     Disabled   whenever that ends
///     Destroyed  once, if it was ever created
/// A failure in one of them goes to the log and stops nothing else.
class Component : public Object
{
public:
    void VisitFields(FieldVisitor&) {}

    Node& GetNode() const { return *_node; }
    bool IsActiveAndEnabled() const { return _live; }
    bool IsEnabled() const { return _enabled; }
    void SetEnabled(bool enabled);

    template<class T>
    T* Get() const;

    /// Removes this component from its node at the end of the frame.
    void Destroy();

    /// Cancelled when the component is destroyed.
    CancelToken DestroyToken();

    /// Ends the subscription with the component.
    void Keep(Subscription subscription) { _subscriptions.push_back(std::move(subscription)); }

    /// Repeats the call every so many seconds while the component exists and is active.
    void Every(double seconds, std::function<void()> call);

protected:
    ~Component() override;

    virtual void Created() {}
    virtual void Enabled() {}
    virtual void Started() {}
    virtual void Update() { _updates = false; } // whoever does not override it is not asked again
    virtual void Disabled() {}
    virtual void Destroyed() {}

    /// Places the node's children; called before drawing after one of them, or the node, changed its size or place in
    /// the order. Only for components that say ArrangesChildren().
    virtual void Arrange() {}
    virtual bool ArrangesChildren() const { return false; }

    /// Comes before the other components of its node, whatever the order of adding: what it does holds for them too.
    virtual bool ComesFirst() const { return false; }

    /// A canvas is drawn, with all below it, in its own place among the canvases and not where it stands in the tree.
    virtual bool IsCanvas() const { return false; }

    /// Draws what lies under the children, and what closes over them, which runs in the opposite order.
    virtual void Draw(DrawList&) {}
    virtual void DrawOver(DrawList&) {}

    /// What this component shows has changed, so the next frame has to be drawn anew.
    static void Redraw();

private:
    friend class Node;
    friend class Tree;

    void RefreshLife();
    void EndHere();

    Node* _node = nullptr;
    bool _enabled = true;
    bool _live = false;
    bool _created = false;
    bool _started = false;
    bool _updates = true;
    bool _listedForUpdate = false;
    std::optional<CancelSource> _destroyed;
    std::vector<Subscription> _subscriptions;
};

} // namespace engine
