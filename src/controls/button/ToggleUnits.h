#pragma once

#include "core/util/YarboEnum.h"
#include "engine/view/ui/Toggle.h"

// Toggles that say what they stand for, to the popup that reads them.

class ToggleSortUnitComponent final : public Component
{
public:
    CardSortType sortType = CardSortType::NONE;
    Ptr<Toggle> toggle;
    FIELDS(Component, sortType, toggle)

    /// Sounds when it was put on, but not while its popup sets it up.
    void OnValueChanged();

protected:
    void Started() override;

private:
    std::optional<long> _firstFrame;
};

class ToggleSettingUnitComponent final : public Component
{
public:
    NotificationType notificationType = NotificationType::STAMINA_RECOVER;
    Ptr<Toggle> toggle;
    FIELDS(Component, notificationType, toggle)
};

class TogglePresentBoxCategoryUnitComponent final : public Component
{
public:
    Ptr<Toggle> toggle;
    FIELDS(Component, toggle)
};
