#pragma once

#include "core/util/Door.h"
#include "core/util/YarboEnum.h"

class BasePopup;

// What my page and the menu lead to beside pages. Each ends when its popup or view has opened.

/// On the tab of that type, which may be 0 when a banner names none.
inline Door<Task<>(ChallengeType type)> showChallengePopup("showChallengePopup");
/// On that tab, counted from 0.
inline Door<Task<Ptr<BasePopup>>(int tab)> showSettingPopup("showSettingPopup");
