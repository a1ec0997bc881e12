/*
 * Passes each request about the open views on to the controller that was set; while there is none,
 * nothing counts as open and closing does nothing.
 */
#include "shell/view/YarboUiViewManager.h"

#include "shell/view/YarboViewController.h"

COMPONENT(YarboUiViewManager)

bool YarboUiViewManager::HasOpen() const
{
    return _controller && _controller->HasOpen();
}

void YarboUiViewManager::CloseView(BaseLayoutViewController* view)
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
