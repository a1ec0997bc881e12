/*
 * Declares the popup with its click handler and sets its button's text.
 */
#include "popup/confirm/ConfirmationPopup.h"

#include "controls/button/BaseTextButton.h"
#include "engine/base/ComponentClass.h"

COMPONENT(ConfirmationPopup, OnClickConfirm)

void ConfirmationPopup::SetData(const std::string& text)
{
    _baseButton->SetText(text);
}
