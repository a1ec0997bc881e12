/*
 * Opens a web page in a popup. The show functions build the address, SetData keeps it in Url,
 * OnOpen loads it, and OnClickClose closes the web view. Escape serves both whole addresses, where
 * the reserved characters stay, and single values, where they are encoded.
 */
#include "popup/text/WebViewPopup.h"

#include "api/client/DeviceReport.h"
#include "api/localsave/LocalSaveUser.h"
#include "core/util/DeviceUtil.h"
#include "core/util/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "ui/web/BaseWebView.h"

COMPONENT(WebViewPopup)

namespace
{

constexpr const char* serviceCode = "brisel-production";
constexpr std::string_view reserved = ":/?#[]@!$&'()*+,;=";

/// Percent-encodes all but the unreserved characters of RFC 3986 and those that are to be kept.
std::string Escape(std::string_view text, std::string_view kept = {})
{
    std::string escaped;
    for (const char c : text)
    {
        const bool isAlphanumeric = (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
        // Works byte by byte: a space becomes %20, and "é" in UTF-8 becomes %C3%A9. The cast keeps
        // bytes from 0x80 up from being formatted as negative numbers where char is signed.
        if (isAlphanumeric || std::string_view("-._~").contains(c) || kept.contains(c))
            escaped += c;
        else
            escaped += fmt::format("%{:02X}", static_cast<unsigned char>(c));
    }
    return escaped;
}

std::string CreateCommonServiceUserParameter()
{
    // A blank id or name leaves its value empty but keeps its key in the query. A name such as
    // "a&b" becomes a%26b and so cannot split the query.
    const auto unlessBlank = [](const std::string& text) { return StringUtil::IsBlank(text) ? "" : Escape(text); };
    const auto& user = LocalSaveUser::Instance().userData;
    const DeviceReport& device = DeviceReport::Get();
    return fmt::format("code={}&userAppId={}&userName={}&device={}&os={}&appVersion={}&netType={}", serviceCode,
                       unlessBlank(user.playerId), unlessBlank(user.nickName), Escape(device.model),
                       Escape(device.operatingSystem), Escape(DeviceUtil::YarboVersion()), DeviceReport::NetworkType());
}

} // namespace

Task<Ptr<WebViewPopup>> WebViewPopup::ShowWebViewPopup(std::string_view url)
{
    // Expects an address that is not escaped yet: '%' is not among the reserved characters, so %20
    // would become %2520.
    return OpenPopup<WebViewPopup>(Escape(url, reserved));
}

Task<Ptr<WebViewPopup>> WebViewPopup::ShowFaq()
{
    // The values are escaped already, so the address does not go through Escape again.
    return OpenPopup<WebViewPopup>(AppSettings::Current().supportSiteUrl + "/faq/index.html?" +
                                   CreateCommonServiceUserParameter());
}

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
