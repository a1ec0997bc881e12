#include "popup/text/WebViewPopup.h"

#include "engine/base/ComponentClass.h"
#include "ui/web/BaseWebView.h"

COMPONENT(WebViewPopup)

Task<> WebViewPopup::OnOpen()
{
    _webView->Load(Url);
    return {};
}

Task<> WebViewPopup::OnClickClose()
{
    _webView->Close();
    return {};
}
