/*
 * Fades a line in while it moves from -50 to 0, and out again while it moves on to 50. SetData
 * chooses between going after a delay and waiting for a tap; both ways end in Leave, which runs
 * the callback and destroys the node.
 */
#include "shell/tooltip/PopTooltip.h"

#include "controls/sound/YarboSoundManager.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Tween.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Fade.h"

COMPONENT(PopTooltip, OnClickCloseArea)

namespace
{

constexpr double fadeTime = 0.5;
constexpr float way = 50;

Task<> Move(CanvasGroup& group, float alpha, float y)
{
    return WhenAll(Fade(group, alpha, fadeTime).SetTime(TimeKind::Real).Wait(),
                   Tween::PositionY(group.GetNode(), y, fadeTime).SetTime(TimeKind::Real).Wait());
}

} // namespace

void PopTooltip::SetData(const std::string& text, bool autoClose, YarboConfig::FontColorType color,
                         std::function<void()> onClose)
{
    _blockButton->SetActive(!autoClose);
    _description->SetText(text);
    _description->SetFontColor(color);
    _openedTime = Clock::Now();
    _onCloseCallback = std::move(onClose);
    _canvasGroup->SetAlpha(0);
    _canvasGroup->GetNode().SetY(-way);
    if (autoClose)
        ShowAndGo().Forget();
    else
        Move(*_canvasGroup, 1, 0).Forget();
}

Task<> PopTooltip::ShowAndGo()
{
    co_await Move(*_canvasGroup, 1, 0);
    co_await Delay(_messageWaitTime, TimeKind::Real, DestroyToken());
    co_await Leave();
}

Task<> PopTooltip::Leave()
{
    co_await Move(*_canvasGroup, 0, way);
    // The component may have gone during the fade. Its members must not be touched then, and the
    // callback is not called.
    if (!Exists())
        co_return;
    if (_onCloseCallback)
        _onCloseCallback();
    GetNode().Destroy();
}

void PopTooltip::OnClickCloseArea()
{
    // The time is tested first, so a tap that comes too early doesn't set the flag. The first
    // valid tap sets it, and later ones return, which keeps Leave and its callback from running
    // twice.
    if (Clock::Now() < _openedTime + _messageWaitTime || std::exchange(_processingClose, true))
        return;
    YarboSoundManager::Instance().PlaySe("se_main");
    Leave().Forget();
}
