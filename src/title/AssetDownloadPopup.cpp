/*
 * Measures what the device lacks of a set of bundles, asks the player, and downloads them.
 * ShowAllAssetDownloadPopup runs the whole course for the full list and ends at the title page.
 * Missing and Download can also be used on their own by a caller that opens the popup itself.
 */
#include "title/AssetDownloadPopup.h"

#include "controls/text/BaseText.h"
#include "core/corelib/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/tables/Message.h"
#include "resources/ResourceManager.h"
#include "shell/PageReturn.h"
#include "shell/YarboIndicatorManager.h"
#include "shell/YarboManager.h"
#include "shell/download/DownloadingViewController.h"
#include "shell/popup/RootPopup.h"
#include "shell/popup/YarboUiPopupManager.h"
#include "shell/tooltip/YarboTooltipManager.h"

COMPONENT(AssetDownloadPopup)

Task<> AssetDownloadPopup::ShowAllAssetDownloadPopup(std::function<void()> callbackCancel)
{
    const std::vector<std::string> allList = YarboManager::GetAllDownloadList();
    // The size is awaited before the popup opens, since SetData needs it.
    const auto popup = co_await OpenPopup<AssetDownloadPopup>((co_await Missing(allList)).totalSize, DownloadType::All);
    if (!co_await popup->WaitForAnswer())
    {
        // An answer of false need not be a refusal, so the callback runs only when the player
        // declined.
        if (popup->IsDeclined() && callbackCancel)
            callbackCancel();
        co_return;
    }
    YarboUiPopupManager::Instance()->CloseAll();
    if (co_await Download(allList))
        co_await ReturnToTitle(false);
}

Task<AssetBundleDownloadProcessInfo> AssetDownloadPopup::Missing(std::vector<std::string> names)
{
    // Held by the coroutine's frame, so the wait lasts until the result is there or an error
    // leaves the function.
    const YarboIndicatorManager::Wait wait;
    co_return co_await ResourceManager::GetDownloadInfoAsync(names, true, true);
}

Task<bool> AssetDownloadPopup::Download(std::vector<std::string> names)
{
    // The names are taken by value and live in the coroutine's frame, so the caller's list need
    // not outlast the download.
    if (!co_await Ask<DownloadingViewController>(DownloadUIViewContext{std::move(names)}))
        co_return false;
    co_await ResourceManager::UnloadAssetBundle(VyxEnum::ResourceLoadType::DOWNLOAD, true);
    co_return true;
}

void AssetDownloadPopup::SetData(std::int64_t downloadSize, DownloadType type)
{
    // With 0 bytes the button is disabled, and a tap on it leads to OnClickPositiveDisabled.
    SetPositiveButtonEnable(downloadSize > 0);
    _downloadSize->SetText(StringUtil::GetBytesReadable(downloadSize, "F2"));
    SetText(type);
}

void AssetDownloadPopup::SetText(DownloadType type)
{
    const bool isAll = type == DownloadType::All;
    SetTitle(Message(isAll ? Msg::DOWNLOAD_ALL_TITLE : Msg::DOWNLOAD_INITIAL_TITLE));
    _message->SetText(Message(isAll ? Msg::DOWNLOAD_ALL : Msg::DOWNLOAD_INITIAL));
    _warningText->SetText(Message(isAll ? Msg::DOWNLOAD_ALL_WARNING : Msg::DOWNLOAD_INITIAL_WARNING));
    _warningText2->SetText(Message(isAll ? Msg::DOWNLOAD_ALL_WARNING_2 : Msg::DOWNLOAD_INITIAL_WARNING_2));
}

void AssetDownloadPopup::SetCloseLimit()
{
    rootPopup->isSpaceClickClose = false;
}

Task<> AssetDownloadPopup::OnClickPositiveDisabled()
{
    co_await YarboTooltipManager::Instance()->ShowPopTooltip(Message(Msg::DOWNLOAD_NOTHING));
}
