/*
 * Registers two popup classes as components, neither with a handler.
 */
#include "card/detail/PlainCardPopups.h"

#include "engine/base/ComponentClass.h"

COMPONENT(LevelUpConfirmPopup)
COMPONENT(AutoSkillPopup)
