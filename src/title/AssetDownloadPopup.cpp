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

namespace
{
constexpr int nothingToDownload = 50000000;
constexpr int firstTextOfAll = 50000001; // title, message and two warnings follow each other
constexpr int firstTextOfInitial = 50000005;
} // namespace

Task<> AssetDownloadPopup::ShowAllAssetDownloadPopup(std::function<void()> callbackCancel)
{
    const std::vector<std::string> allList = YarboManager::GetAllDownloadList();
    const auto popup = co_await OpenPopup<AssetDownloadPopup>((co_await Missing(allList)).totalSize, DownloadType::All);
    if (!co_await popup->WaitForAnswer())
    {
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
    const YarboIndicatorManager::Wait wait;
    co_return co_await ResourceManager::GetDownloadInfoAsync(names, true, true);
}

Task<bool> AssetDownloadPopup::Download(std::vector<std::string> names)
{
    if (!co_await Ask<DownloadingViewController>(DownloadUIViewContext{std::move(names)}))
        co_return false;
    co_await ResourceManager::UnloadAssetBundle(VyxEnum::ResourceLoadType::DOWNLOAD, true);
    co_return true;
}

void AssetDownloadPopup::SetData(std::int64_t downloadSize, DownloadType type)
{
    SetPositiveButtonEnable(downloadSize > 0);
    _downloadSize->SetText(StringUtil::GetBytesReadable(downloadSize, "F2"));
    SetText(type);
}

void AssetDownloadPopup::SetText(DownloadType type)
{
    const int first = type == DownloadType::All ? firstTextOfAll : firstTextOfInitial;
    SetTitle(MessageMasterAccessor::GetMessage(first));
    _message->SetText(MessageMasterAccessor::GetMessage(first + 1));
    _warningText->SetText(MessageMasterAccessor::GetMessage(first + 2));
    _warningText2->SetText(MessageMasterAccessor::GetMessage(first + 3));
}

void AssetDownloadPopup::SetCloseLimit()
{
    rootPopup->isSpaceClickClose = false;
}

Task<> AssetDownloadPopup::OnClickPositiveDisabled()
{
    co_await YarboTooltipManager::Instance()->ShowPopTooltip(MessageMasterAccessor::GetMessage(nothingToDownload));
}
