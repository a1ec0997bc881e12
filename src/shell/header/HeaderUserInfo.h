#pragma once

#include "core/util/Door.h"
#include "core/util/YarboEnum.h"
#include "engine/base/Node.h"

class BaseText;
namespace engine
{
class Image;
}

inline Door<Task<>(StaminaType type)> showStaminaRecoveryPopup("showStaminaRecoveryPopup");

/// The player's level and stamina, always up to date: ui/player_level and ui/stamina, in the header or on a page.
class HeaderUserInfo : public Component
{
public:
    Task<> OnClickStamina() { return showStaminaRecoveryPopup(StaminaType::STAMINA); }

    FIELDS(Component, _userRankText, _userExpSlider, _staminaText, _staminaRecoveryText)

protected:
    void Created() override;
    void Enabled() override { Refresh(); }

private:
    void Refresh();
    void ShowLevel();
    void ShowStamina();

    OptionalPtr<BaseText> _userRankText;
    OptionalPtr<Image> _userExpSlider; // with the rank's text
    OptionalPtr<BaseText> _staminaText;
    OptionalPtr<BaseText> _staminaRecoveryText; // with the stamina's text
};
