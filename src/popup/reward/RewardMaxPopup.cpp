/*
 * Holds just the COMPONENT entry of a popup that adds no behaviour to BasePopup.
 */
#include "popup/reward/RewardMaxPopup.h"

#include "engine/base/ComponentClass.h"

COMPONENT(RewardMaxPopup)
