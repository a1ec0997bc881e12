/*
 * Shows pages through a view made by WebView::create on the first Load and kept for later ones
 * until Close. The default factory hands out BrowserView, which opens the url in the browser and
 * has nothing to show or hide.
 */
#include "ui/web/BaseWebView.h"

#include "engine/base/ComponentClass.h"
#include "shell/services/PhoneServices.h"

COMPONENT(BaseWebView)

namespace
{

constexpr double TRANSITION_TIME = 0.1667; // seconds

class BrowserView final : public WebView
{
public:
    void Load(const std::string& url) override { BrowserService::current->Open(url); }
    void Show(double) override {}
    void Hide(double) override {}
};

} // namespace

std::function<std::unique_ptr<WebView>(Node&, WebView::MessageCall)> WebView::create = [](Node&, MessageCall)
{ return std::make_unique<BrowserView>(); };

void BaseWebView::Load(const std::string& url)
{
    if (!_webView)
        _webView = WebView::create(GetNode(),
                                   [self = Ptr(this)](const auto& path, const auto& args)
                                   {
                                       // The view's callback may come after the component is gone,
                                       // hence the check of self.
                                       if (self && self->OnMessageReceived)
                                           self->OnMessageReceived(path, args);
                                   });
    _webView->Load(url);
    _webView->Show(TRANSITION_TIME);
}

void BaseWebView::Close()
{
    // _webView is null before Hide runs, so a second Close does nothing.
    if (const auto closing = std::exchange(_webView, nullptr))
        closing->Hide(TRANSITION_TIME);
}
