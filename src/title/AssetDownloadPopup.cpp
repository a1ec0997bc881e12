#include "title/AssetDownloadPopup.h"

#include "controls/text/BaseText.h"
#include "core/corelib/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/tables/Message.h"
#include "shell/popup/RootPopup.h"
#include "shell/tooltip/YarboTooltipManager.h"

COMPONENT(AssetDownloadPopup)

namespace
{
constexpr int nothingToDownload = 50000000;
constexpr int firstTextOfAll = 50000001; // title, message and two warnings follow each other
constexpr int firstTextOfInitial = 50000005;
} // namespace

void AssetDownloadPopup::SetData(std::int64_t downloadSize, DownloadType type)
{
    _size = downloadSize;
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

Task<> AssetDownloadPopup::OnCreate()
{
    SetPositiveButtonEnable(_size > 0);
    return {};
}

Task<> AssetDownloadPopup::OnClickPositive()
{
    if (callBack)
        callBack();
    Close(true);
    return {};
}

Task<> AssetDownloadPopup::OnClickPositiveDisabled()
{
    co_await YarboTooltipManager::Instance()->ShowPopTooltip(MessageMasterAccessor::GetMessage(nothingToDownload));
}

Task<> AssetDownloadPopup::OnClickNegative()
{
    if (callBackCancel)
        callBackCancel();
    return {};
}

Task<> AssetDownloadPopup::OnClose(CloseType closeType)
{
    if (callBackClose)
        callBackClose(closeType);
    return {};
}
