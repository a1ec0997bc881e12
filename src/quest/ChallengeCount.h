#pragma once

#include "controls/text/BaseText.h"

/// Writes how many clears are left today, in red when there are none.
inline void ShowRemainChallengeCount(BaseText& label, int count)
{
    label.SetText(count);
    label.SetFontColor(count > 0 ? "#576770" : "#F94361");
}
