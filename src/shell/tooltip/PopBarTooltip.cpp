/*
 * Fits the band to its content, slides it in, and on a tap slides it onward while the view closes.
 */
#include "shell/tooltip/PopBarTooltip.h"

#include "controls/sound/YarboSoundManager.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Tween.h"

COMPONENT(PopBarTooltip, OnClickCloseArea)

namespace
{
constexpr float rise = 50;
} // namespace

void PopBarTooltip::Rise(Node& content)
{
    content.ArrangeNow();
    // What the band has beyond the content's parent stays constant: band 200, root 150 and content
    // 300 give a band of 350. ArrangeNow comes first so that the content's height is up to date.
    const float margins = _band->Height() - _root->Height();
    _band->SetHeight(content.Height() + margins);
    _openedTime = Clock::Now();
    _band->SetY(-rise);
    Tween::PositionY(*_band, 0, FADE_TIME).SetTime(TimeKind::Real);
}

Task<> PopBarTooltip::OnClickCloseArea()
{
    if (Clock::Now() < _openedTime + _messageWaitTime)
        return {};
    YarboSoundManager::Instance().PlaySe("se_main");
    Tween::PositionY(*_band, rise, FADE_TIME).SetTime(TimeKind::Real);
    return YarboTooltipManager::Instance()->CloseCustomView(this, FADE_TIME);
}

Task<> PopBarTooltip::Close()
{
    return YarboTooltipManager::Instance()->CloseCustomView(this);
}
