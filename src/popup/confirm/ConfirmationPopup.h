#pragma once

#include "shell/popup/BasePopup.h"

class BaseTextButton;

/// A question with a button of its own.
class ConfirmationPopup : public BasePopup
{
public:
    static inline const LayoutOf<ConfirmationPopup> LAYOUT{"common/prefabs/popup/confirmationpopup_prefab"};

    Ptr<BaseTextButton> _baseButton;
    FIELDS(BasePopup, _baseButton)

    void SetData(const std::string& text);
    void OnClickConfirm() { Close(true); }
};
