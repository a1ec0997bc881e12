/*
 * Checks that a transition asked for later takes the place of the one before, judged by the
 * opacity of both after their fades have run out.
 */
#include "engine/view/ui/CanvasGroup.h"
#include "shell/transition/YarboUiViewTransitionManager.h"
#include "tests/support/GameScreen.h"

namespace
{
float Covers(const char* transition)
{
    return GameScreen::Get(transition).Get<CanvasGroup>()->GetAlpha();
}
} // namespace

TEST_CASE("of the transitions only the one that was asked for last covers the pages")
{
    const GameScreen screen;
    auto& transitions = *YarboUiViewTransitionManager::Instance();
    GameScreen::Finish(transitions.Show(LayoutSceneTransitionType::TYPE_SIMPLE, ""));
    GameScreen::Finish(transitions.Show(LayoutSceneTransitionType::TYPE_ANIMATION, ""));
    GameScreen::Step(1);
    CHECK(Covers("SimpleTransition") == 0);
    CHECK(Covers("AnimationTransition") == 1);

    // Closed and shown again within one frame.
    transitions.CloseAll().Forget();
    // The closing is still running when this is asked for, and it must not hide the transition
    // that has just been shown again.
    GameScreen::Finish(transitions.Show(LayoutSceneTransitionType::TYPE_ANIMATION, ""));
    GameScreen::Step(1);
    CHECK(Covers("AnimationTransition") == 1);
}
