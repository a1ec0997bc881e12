/*
 * Keeps one simple and one animated transition ready and lets at most one be the current one.
 * Preload builds both inactive under the controller's root, so SetController has to come first.
 * Show replaces the current transition, blocks touches and waits until the cover has had time to
 * close over the page; Close and CloseAll lift the block and start the hiding animation.
 */
#include "shell/transition/YarboUiViewTransitionManager.h"

#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"
#include "engine/base/Wait.h"
#include "resources/ResourceManager.h"
#include "shell/transition/BaseViewTransitionController.h"
#include "shell/transition/YarboTransitionViewController.h"

COMPONENT(YarboUiViewTransitionManager)
COMPONENT(YarboTransitionViewController)

namespace
{

template<class Transition>
Task<Ptr<Transition>> Load(Ptr<YarboTransitionViewController> controller, std::string path)
{
    const auto layout = co_await ResourceManager::LoadAssetAsync<Layout>(path);
    Node& node = layout->Instantiate(controller->GetRoot());
    // Stays inactive until Show first needs it.
    node.SetActive(false);
    co_return node.Get<Transition>();
}

} // namespace

Task<> YarboUiViewTransitionManager::Preload()
{
    // Tested one by one, so a further call loads just what is missing.
    if (!_simplePageViewTransition)
        _simplePageViewTransition = co_await Load<SimplePageViewTransitionController>(
            _controller, "common/prefabs/view_transitions/simplepageviewtransition_prefab");
    if (!_animationPageViewTransition)
        _animationPageViewTransition = co_await Load<AnimationPageViewTransitionController>(
            _controller, "common/prefabs/view_transitions/animationpageviewtransition_prefab");
}

Task<> YarboUiViewTransitionManager::Show(LayoutSceneTransitionType type, std::string image)
{
    switch (type)
    {
    case LayoutSceneTransitionType::TYPE_SIMPLE:
        // Comes before the picture is loaded, so an earlier transition of the other kind begins to
        // hide at once.
        Replace(_simplePageViewTransition);
        if (_simplePageViewTransition)
            co_await _simplePageViewTransition->SetImage(std::move(image));
        break;
    case LayoutSceneTransitionType::TYPE_ANIMATION:
        Replace(_animationPageViewTransition);
        break;
    case LayoutSceneTransitionType::NONE:
        co_await Close();
        co_return;
    }
    // Null when that type has not been preloaded; then there is nothing to show or wait for.
    if (!_currentViewTransition)
        co_return;
    _controller->EnableBlockLayer(true);
    // Activated before Show sets its trigger, since Load left the node inactive.
    _currentViewTransition->GetNode().SetActive(true);
    _currentViewTransition->Show();
    co_await Delay(_currentViewTransition->waitOpenTime);
}

void YarboUiViewTransitionManager::Replace(BaseViewTransitionController* next)
{
    // Going from simple to animated closes the simple one. Asking for simple twice leaves it open,
    // and its own Show then ignores the second call.
    if (_currentViewTransition && _currentViewTransition != next)
        _currentViewTransition->Close();
    _currentViewTransition = next;
}

Task<> YarboUiViewTransitionManager::Close()
{
    if (!_currentViewTransition)
        return {};
    _controller->EnableBlockLayer(false);
    _currentViewTransition->Close();
    _currentViewTransition = nullptr;
    // The hiding animation is not waited for: the task is already done, and touches pass while the
    // cover is still leaving.
    return {};
}

Task<> YarboUiViewTransitionManager::CloseAll()
{
    _controller->EnableBlockLayer(false);
    // Both are closed, whichever is current; for one that is hidden already this does nothing.
    if (_simplePageViewTransition)
        _simplePageViewTransition->Close();
    if (_animationPageViewTransition)
        _animationPageViewTransition->Close();
    _currentViewTransition = nullptr;
    return {};
}
