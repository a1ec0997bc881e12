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

    /// Loaded when the popup stands open.
    void SetData(std::string url) { Url = std::move(url); }
    std::string Url;

    Task<> OnOpen() override;
    Task<> OnClickClose() override;
};
