/*
 * Declares the popup as a component that lists no click handlers.
 */
#include "popup/confirm/CostumeUnlockConditionPopup.h"

#include "engine/base/ComponentClass.h"

COMPONENT(CostumeUnlockConditionPopup)
