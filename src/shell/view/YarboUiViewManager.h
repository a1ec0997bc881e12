#pragma once

#include "core/corelib/SingletonComponent.h"
#include "engine/base/ComponentClass.h"

class BaseLayoutViewController;
class YarboViewController;

/// The way to the layer of the full-screen views. A view is opened by `Ask` or `OpenView`.
class YarboUiViewManager : public SingletonComponent<YarboUiViewManager>
{
public:
    static constexpr const char* FRAME_TAG = "RootView";

    YarboViewController* GetController() const { return _controller; }
    void SetController(Ptr<YarboViewController> controller) { _controller = std::move(controller); }

    bool HasOpen() const;
    void CloseView(BaseLayoutViewController* view);
    /// Whoever still asks one of them is cancelled.
    void CloseAllView();
    void CloseTopView();

private:
    Ptr<YarboViewController> _controller;
};
