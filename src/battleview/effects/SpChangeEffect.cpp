/*
 * Shows one signed number that drifts away from its resting place and fades out, with its node
 * hidden in between.
 */
#include "battleview/effects/SpChangeEffect.h"

#include "controls/text/BaseText.h"
#include "engine/view/ui/Fade.h"

COMPONENT(SpChangeEffect)

void SpChangeEffect::Init()
{
    Get<CanvasGroup>()->SetAlpha(0);
    _initialPosition = GetNode().Position();
    GetNode().SetActive(false);
}

Task<> SpChangeEffect::Play(int spChanges)
{
    const CancelToken ct = DestroyToken();
    // Held until the end, so a later call cannot reset text and position under a running
    // animation.
    const auto turn = co_await _activeAnimation.Take();
    ct.ThrowIfCancelled();

    Node& node = GetNode();
    CanvasGroup& group = *Get<CanvasGroup>();
    node.SetPosition(_initialPosition);
    // 5 gives +5; -3 and 0 stay as they are.
    _spChangesText->SetText(fmt::format("{}{}", spChanges > 0 ? "+" : "", spChanges));
    group.SetAlpha(0);
    node.SetActive(true);
    co_await Sequence()
        .Then(Fade(group, 1, 0.1))
        .Then(Tween::Position(node, _initialPosition + _spMoveTo, 1))
        .Together(Fade(group, 0, 0.3).SetDelay(0.5))
        .Wait(ct);
    if (Exists())
        node.SetActive(false);
}
