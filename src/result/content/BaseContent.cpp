/*
 * Slides a sheet in from the right and out to the left while it fades; both ways use the same step
 * to the left.
 */
#include "result/content/BaseContent.h"

#include "engine/base/Tween.h"
#include "engine/view/ui/Fade.h"

namespace
{
constexpr float SLIDE_WAY = 100;
constexpr double SLIDE_SECONDS = 0.6;

Task<> SlideLeft(CanvasGroup& panel, float alpha, Ease ease)
{
    Node& node = panel.GetNode();
    // Only the fade is awaited; the movement lasts just as long.
    Tween::PositionX(node, node.Position().x - SLIDE_WAY, SLIDE_SECONDS).SetEase(ease);
    return Fade(panel, alpha, SLIDE_SECONDS).SetEase(ease).Wait(panel.DestroyToken());
}
} // namespace

Task<> BaseContent::Show()
{
    Node& panel = _canvasGroup->GetNode();
    // Starting 100 to the right makes the slide end where the panel stood: from 0 to 100 and back
    // to 0.
    panel.SetX(panel.Position().x + SLIDE_WAY);
    _canvasGroup->SetAlpha(0);
    GetNode().SetActive(true);
    return SlideLeft(*_canvasGroup, 1, Ease::OutCubic);
}

Task<> BaseContent::Hide()
{
    co_await SlideLeft(*_canvasGroup, 0, Ease::InCubic);
    GetNode().SetActive(false);
}
