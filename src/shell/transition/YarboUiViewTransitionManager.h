#pragma once

#include "core/corelib/SingletonComponent.h"
#include "core/util/YarboEnum.h"

class AnimationPageViewTransitionController;
class BaseViewTransitionController;
class SimplePageViewTransitionController;
class YarboTransitionViewController;

/// Covers the screen while pages change.
class YarboUiViewTransitionManager : public SingletonComponent<YarboUiViewTransitionManager>
{
public:
    void SetController(Ptr<YarboTransitionViewController> controller) { _controller = std::move(controller); }

    /// Loads the transitions that are not there yet, so that showing one never waits.
    Task<> Preload();

    /// Ends when the screen is covered. The picture belongs to the simple transition.
    Task<> Show(LayoutSceneTransitionType type, std::string image = {});
    Task<> Close();
    /// Before a way back to the title page, whatever is shown.
    Task<> CloseAll();

private:
    void Replace(BaseViewTransitionController* next);

    Ptr<YarboTransitionViewController> _controller;
    Ptr<SimplePageViewTransitionController> _simplePageViewTransition;
    Ptr<AnimationPageViewTransitionController> _animationPageViewTransition;
    Ptr<BaseViewTransitionController> _currentViewTransition;
};
