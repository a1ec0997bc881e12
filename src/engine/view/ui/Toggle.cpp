/*
 * Keeps a mark in step with an on/off state, and turns off the others of the same group before
 * publishing that one went on.
 */
#include "engine/view/ui/Toggle.h"

#include "engine/base/ComponentClass.h"

namespace engine
{

COMPONENT(Toggle)
COMPONENT(ToggleGroup)

void Toggle::Created()
{
    if (_mark)
        _mark->SetActive(_on);
}

void Toggle::SetOn(bool on)
{
    if (_on == on)
        return;
    _on = on;
    if (_mark)
        _mark->SetActive(on);
    if (const auto* group = GetNode().GetInParents<ToggleGroup>(); group && on)
    {
        std::vector<Toggle*> all;
        group->GetNode().CollectInChildren(all);
        // Toggles whose nearest group is a nested one are left alone.
        for (Toggle* other : all)
            if (other != this && other->GetNode().GetInParents<ToggleGroup>() == group)
                other->SetOn(false);
    }
    onChange.Publish(on);
}

void Toggle::OnPointerClick(const PointerEvent&)
{
    // In a group, tapping the one that is on changes nothing.
    if (!_on || !GetNode().GetInParents<ToggleGroup>())
        SetOn(!_on);
}

} // namespace engine
