#pragma once

#include "engine/base/Node.h"

/// A web page on the screen. Whoever has a view that shows pages inside the game puts it into `create`.
class WebView
{
public:
    /// What the page tells the game: a path and its arguments.
    using MessageCall = std::function<void(const std::string& path, const std::map<std::string, std::string>& args)>;

    virtual ~WebView() = default;
    virtual void Load(const std::string& url) = 0;
    virtual void Show(double transitionSeconds) = 0;
    virtual void Hide(double transitionSeconds) = 0;

    /// A view that covers the node. At first it is the browser, which shows the page beside the game and tells nothing.
    static std::function<std::unique_ptr<WebView>(Node& area, MessageCall onMessage)> create;
};

/// Shows web pages over its node.
class BaseWebView final : public Component
{
public:
    WebView::MessageCall OnMessageReceived; // set before Load

    /// Null until something is loaded, and after Close.
    WebView* GetWebView() const { return _webView.get(); }
    void Load(const std::string& url);
    void Close();

private:
    std::unique_ptr<WebView> _webView;
};
