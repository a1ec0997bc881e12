/*
 * Declares the popup as a component, with no click handlers listed.
 */
#include "popup/CostumeUnlockConditionPopup.h"

#include "engine/base/ComponentClass.h"
#include "ui/BaseText.h"

COMPONENT(CostumeUnlockConditionPopup)
