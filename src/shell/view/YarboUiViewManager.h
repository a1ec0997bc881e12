#pragma once

#include "core/corelib/SingletonComponent.h"
#include "engine/base/ComponentClass.h"
#include "shell/view/BaseLayoutViewController.h"

class YarboViewController;

/// Opens full-screen views over the page:
///
///     const auto view = co_await YarboUiViewManager::Instance()->Open<PresentBoxViewController>(path, context);
///     co_await view->WaitForClose();
class YarboUiViewManager : public SingletonComponent<YarboUiViewManager>
{
public:
    static constexpr const char* FRAME_TAG = "RootView";

    YarboViewController* GetController() const { return _controller; }
    void SetController(Ptr<YarboViewController> controller) { _controller = std::move(controller); }

    /// The view that stands and begins to open; empty when the layout's view is of another type.
    template<class View = BaseLayoutViewController>
    Task<Ptr<View>> Open(std::string layoutPath, std::shared_ptr<BaseUIViewContext> context = {},
                         BaseLayoutViewController::CloseAction callBackClose = {}, bool showIndicator = true)
    {
        const auto view =
            co_await OpenAny(std::move(layoutPath), std::move(context), std::move(callBackClose), showIndicator);
        co_return dynamic_cast<View*>(view.Get());
    }

    bool HasOpen() const;
    void CloseView(BaseLayoutViewController* view, ViewCallBackStatus status);
    void CloseAllView();
    void CloseTopView();

private:
    Task<Ptr<BaseLayoutViewController>> OpenAny(std::string layoutPath, std::shared_ptr<BaseUIViewContext> context,
                                                BaseLayoutViewController::CloseAction callBackClose,
                                                bool showIndicator);

    Ptr<YarboViewController> _controller;
};
