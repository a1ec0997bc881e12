#pragma once

#include "engine/base/Node.h"
#include "engine/base/Tween.h"

namespace engine
{
class Layout;
}

/// An item on the ring of a RotationSlider.
class RotationSliderUnit : public Component
{
public:
    float baseDegree = 0; // the ring's angle at which it is in front
    int index = 0;

    virtual void OnRotationStart() {}
    virtual void OnChangePosition(float /*angle*/) {}
    virtual void OnRotationEnd(bool /*isSelected*/) {}
};

/// Items on a ring that is seen from the side: the selected one is in front, those behind it are smaller. Whoever hears
/// the finger turns it. Angles are degrees.
class RotationSlider final : public Component
{
public:
    using Callback = std::function<void()>;

    /// In place of all that stood on the ring.
    std::vector<Node*> CreateListItem(int number, const Layout& itemTemplate);
    /// Spreads the units evenly.
    void SetPosition();
    int SelectedItemIndex() const { return _selectedItemIndex; }
    float Degree() const { return _degree; }

    // Neither counts while the ring turns by itself.
    /// One step of a drag.
    void Rotate(float rotateValue);
    /// By whole items.
    void Rotate(int rotateNum, Callback callback = {});

    /// The end of a drag: the ring glides on, in degrees a frame, and settles.
    void Swip(float rotateValue, float initSpeed, Callback callback = {});
    /// Settles on the nearest item.
    void AutoAdjustPosition(Callback callback = {});

    void SetView(float degree);
    void AddDegree(float addValue);
    /// Brings the angle back between 0 and 360.
    void DegreeCheck();

    FIELDS(Component, _itemListParent, _radius, _backScale, _maxSpeed, _minSpeed, _a)

private:
    void Start();
    Tween& TurnTo(float degree, double seconds);
    void End(const Callback& callback);

    Ptr<Node> _itemListParent;
    float _radius = 300;
    float _backScale = 0.5f; // of the item that is furthest away
    float _maxSpeed = 20;
    float _minSpeed = 1;
    float _a = 20; // the higher, the sooner a glide ends

    std::vector<Ptr<RotationSliderUnit>> _list;
    float _degree = 0;
    float _intervalDegree = 0;
    int _selectedItemIndex = 0;
    float _currentSpeed = 0;
    bool _isAnimating = false;
    bool _isRotating = false; // the units know of the drag
    Tween _tween;
};
