#include "shell/view/YarboUiViewManager.h"

#include "engine/base/Layout.h"
#include "resources/ResourceManager.h"
#include "shell/YarboIndicatorManager.h"
#include "shell/view/RootView.h"
#include "shell/view/YarboViewController.h"

COMPONENT(YarboUiViewManager)

namespace
{

constexpr const char* framePath = "common/prefabs/views/rootview_prefab";

/// Takes the frame away again unless the view got into it.
struct FrameGuard
{
    Ptr<Node> frame;
    ~FrameGuard()
    {
        if (frame)
            frame->Destroy();
    }
};

} // namespace

Task<Ptr<BaseLayoutViewController>> YarboUiViewManager::OpenAny(std::string layoutPath,
                                                                std::shared_ptr<BaseUIViewContext> context,
                                                                BaseLayoutViewController::CloseAction callBackClose,
                                                                bool showIndicator)
{
    std::optional<YarboIndicatorManager::Wait> wait;
    if (showIndicator)
        wait.emplace();

    const auto frameLayout = co_await ResourceManager::LoadAssetAsync<Layout>(framePath);
    const auto layout = co_await ResourceManager::LoadAssetAsync<Layout>(layoutPath);
    FrameGuard guard{&frameLayout->Instantiate(_controller->GetRoot())};
    RootView& frame = *guard.frame->Get<RootView>();

    Node& content = layout->Instantiate(*frame._content);
    auto* view = content.GetInChildren<BaseLayoutViewController>();
    if (!view)
        throw std::runtime_error(layoutPath + " has no view controller");
    const bool wasActive = view->GetNode().IsActive();
    view->GetNode().SetActive(false);
    view->rootView = &frame;
    frame.GetNode().tag = FRAME_TAG;

    const Ptr<BaseLayoutViewController> opened = view;
    co_await view->PreCreate(context);
    if (!opened)
        throw Cancelled(); // everything was closed meanwhile

    frame.SetContent(*view);
    view->GetNode().SetActive(wasActive);
    _controller->SetCurrentView(*view);
    guard.frame = nullptr;
    if (showIndicator)
        YarboIndicatorManager::Instance()->Hide(true);
    view->SetCloseAction(std::move(callBackClose));
    view->Create(std::move(context));
    co_return opened;
}

bool YarboUiViewManager::HasOpen() const
{
    return _controller && _controller->HasOpen();
}

void YarboUiViewManager::CloseView(BaseLayoutViewController* view, ViewCallBackStatus)
{
    if (_controller)
        _controller->CloseTargetView(view);
}

void YarboUiViewManager::CloseAllView()
{
    if (_controller)
        _controller->CloseAllView();
}

void YarboUiViewManager::CloseTopView()
{
    if (_controller)
        _controller->CloseTopView();
}
