#include "popup/confirm/CostumeUnlockConditionPopup.h"

#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"

COMPONENT(CostumeUnlockConditionPopup)
