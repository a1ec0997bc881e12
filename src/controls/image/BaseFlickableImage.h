/*
 * Declares a component that receives presses, publishes flicks by direction and can pass the
 * presses on to what lies beneath it.
 */
#pragma once

#include "core/util/YarboEnum.h"
#include "engine/view/ui/Touch.h"

/// Tells of flicks. It may let presses through to what lies below it.
class BaseFlickableImage final : public Component, public PressHandler
{
public:
    Event<> onFlickUp;
    Event<> onFlickDown;
    Event<> onFlickRight;
    Event<> onFlickLeft;

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;

    FIELDS(Component, onFlickUp, onFlickDown, onFlickRight, onFlickLeft, _buttonSe, _customSe, _minFlickDistanceAxis,
           _throughClick)

private:
    Component* HandlerBelow(Vec2 position) const;

    ButtonSeList _buttonSe = ButtonSeList::NONE; // at every release
    std::string _customSe;
    // Measured along the longer axis only; a move of exactly this length counts.
    float _minFlickDistanceAxis = 50;
    bool _throughClick = false;
    Vec2 _pointerDownPosition;
    // True from a press to its release, so that each press is judged once.
    bool _isFlicking = false;
    // Kept from the press so that a later exit reaches the same component, wherever the pointer is
    // then.
    Ptr<Component> _pressedBelow;
};
