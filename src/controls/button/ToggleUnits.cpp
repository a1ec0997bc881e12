/*
 * Plays a sound when a sort toggle goes on, but only in frames after that of Started, so the
 * values set until then stay silent.
 */
#include "controls/button/ToggleUnits.h"

#include "controls/sound/YarboSoundManager.h"

COMPONENT(ToggleSortUnitComponent, OnValueChanged)
COMPONENT(ToggleSettingUnitComponent)
COMPONENT(TogglePresentBoxCategoryUnitComponent)

void ToggleSortUnitComponent::Started()
{
    _firstFrame = Clock::Frame();
}

void ToggleSortUnitComponent::OnValueChanged()
{
    if (_firstFrame && Clock::Frame() > *_firstFrame && toggle->IsOn())
        YarboSoundManager::Instance().PlaySe("se_main");
}
