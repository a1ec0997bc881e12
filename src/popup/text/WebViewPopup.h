#pragma once

#include "shell/popup/BasePopup.h"

class BaseWebView;

/// A web page in a popup.
class WebViewPopup : public BasePopup
{
public:
    static inline const LayoutOf<WebViewPopup> LAYOUT{LayoutPopupName::WEB_VIEW_POPUP};

    Ptr<BaseWebView> _webView;
    FIELDS(BasePopup, _webView)

    /// What may not stand in an address is escaped.
    static Task<Ptr<WebViewPopup>> ShowWebViewPopup(std::string_view url);
    /// Questions and answers, and the way to the support, which is told who asks from which device.
    static Task<Ptr<WebViewPopup>> ShowFaq();

    /// Loaded when the popup stands open.
    void SetData(std::string url) { Url = std::move(url); }
    std::string Url;

    Task<> OnOpen() override;
    Task<> OnClickClose() override;
};
