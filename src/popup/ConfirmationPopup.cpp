/*
 * Puts the given text on the popup's button.
 */
#include "popup/ConfirmationPopup.h"

#include "engine/base/ComponentClass.h"
#include "ui/BaseTextButton.h"

COMPONENT(ConfirmationPopup)

void ConfirmationPopup::Initialize(const std::string& text)
{
    _baseButton->SetText(text);
}
