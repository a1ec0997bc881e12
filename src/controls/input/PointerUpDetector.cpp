/*
 * Notes a press when the detector found from the topmost node there is this one, then polls in
 * Update until the touch is up.
 */
#include "controls/input/PointerUpDetector.h"

#include "engine/base/ComponentClass.h"

COMPONENT(PointerUpDetector)

void PointerUpDetector::Created()
{
    Keep(Touch::onPress.Subscribe(
        [this](Vec2 point)
        {
            if (const Node* pressed = Touch::TopAt(point);
                pressed && pressed->GetInParents<PointerUpDetector>() == this)
                _isDown = true;
        }));
}

void PointerUpDetector::Update()
{
    if (_isDown && !Touch::IsDown())
    {
        // Cleared before publishing, so one press is told once.
        _isDown = false;
        onPointerUp.Publish();
    }
}
