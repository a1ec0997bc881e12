#include "popup/confirm/ConfirmationPopup.h"

#include "controls/button/BaseTextButton.h"
#include "engine/base/ComponentClass.h"

COMPONENT(ConfirmationPopup)

void ConfirmationPopup::Initialize(const std::string& text)
{
    _baseButton->SetText(text);
}
