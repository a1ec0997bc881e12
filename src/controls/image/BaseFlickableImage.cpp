/*
 * Turns a press and its release into at most one of four flick events, judged by the way between
 * the two points. When _throughClick is set, it also hands the presses on to the first handler it
 * finds beneath, which it looks for afresh at the point of each press and release.
 */
#include "controls/image/BaseFlickableImage.h"

#include "controls/button/BaseButton.h"
#include "engine/base/ComponentClass.h"

COMPONENT(BaseFlickableImage)

void BaseFlickableImage::OnPointerDown(const PointerEvent& event)
{
    _pointerDownPosition = event.position;
    _isFlicking = true;
    if (!_throughClick)
        return;
    _pressedBelow = HandlerBelow(event.position);
    if (_pressedBelow)
        dynamic_cast<PressHandler&>(*_pressedBelow).OnPointerDown(event);
}

void BaseFlickableImage::OnPointerUp(const PointerEvent& event)
{
    // A release without a press before it has no starting point to measure from and is ignored.
    if (!std::exchange(_isFlicking, false))
        return;
    PlayButtonSe(_buttonSe, _customSe);

    const Vec2 moved = event.position - _pointerDownPosition;
    // The longer axis decides, and a tie counts as horizontal: with a limit of 50, a move of (60,
    // -60) is a flick to the right, while (30, 40) is none.
    if (std::abs(moved.x) >= std::abs(moved.y))
    {
        if (moved.x >= _minFlickDistanceAxis)
            onFlickRight.Publish();
        else if (moved.x <= -_minFlickDistanceAxis)
            onFlickLeft.Publish();
    }
    else if (moved.y >= _minFlickDistanceAxis)
        onFlickUp.Publish();
    else if (moved.y <= -_minFlickDistanceAxis)
        onFlickDown.Publish();

    if (_throughClick)
        if (Component* below = HandlerBelow(event.position))
            dynamic_cast<PressHandler&>(*below).OnPointerUp(event);
}

/// Whatever was pressed below must not stay pressed.
void BaseFlickableImage::OnPointerExit(const PointerEvent& event)
{
    if (const Ptr<Component> pressed = std::exchange(_pressedBelow, nullptr))
        dynamic_cast<PressHandler&>(*pressed).OnPointerExit(event);
}

// Skips its own node, which would otherwise receive its own event again. What it returns is a
// PressHandler, so the callers' reference casts hold; null means there is none.
Component* BaseFlickableImage::HandlerBelow(Vec2 position) const
{
    for (const Node* node : Touch::AllAt(position))
        if (node != &GetNode())
            for (Component* component : node->Components())
                if (component->IsActiveAndEnabled() && dynamic_cast<PressHandler*>(component))
                    return component;
    return nullptr;
}
