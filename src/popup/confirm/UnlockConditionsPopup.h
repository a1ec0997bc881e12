#pragma once

#include "engine/base/Task.h"

class MessagePopup;

/// Tells during which event or campaign something is unlocked. Opens nothing for an id that is neither.
Task<Ptr<MessagePopup>> ShowUnlockConditionsPopup(int contentId);
