#pragma once

#include "shell/popup/BasePopup.h"

class BaseText;
class InGameResultLayoutSceneController;

/// The same battle again, with what it does to the stamina; or the way back.
class InGameResultRetryPopup : public BasePopup
{
public:
    static inline const LayoutOf<InGameResultRetryPopup> LAYOUT{
        "misc/prefabs/page/ingame_result/popup/retrypopup_prefab"};

    Ptr<BaseText> _currentStamina;
    Ptr<BaseText> _afterStamina;
    Ptr<BaseText> _afterStaminaShortage;
    FIELDS(BasePopup, _currentStamina, _afterStamina, _afterStaminaShortage)

    void SetData(Ptr<InGameResultLayoutSceneController> controller);
    Task<> OnClickPositive() override;
    Task<> OnClickNegative() override;

private:
    void ShowStamina(int current);

    Ptr<InGameResultLayoutSceneController> _controller;
    int _after = 0;
};
