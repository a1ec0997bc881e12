#include "title/TopMenuPopup.h"

#include "api/localsave/LocalSaveUtil.h"
#include "engine/base/ComponentClass.h"
#include "home/news/NewsPopup.h"
#include "masterdata/MasterDataCache.h"
#include "masterdata/tables/Message.h"
#include "popup/text/WebViewPopup.h"
#include "resources/ResourceManager.h"
#include "shell/EnvironmentUtil.h"
#include "shell/YarboIndicatorManager.h"
#include "shell/YarboInitialStatusManager.h"
#include "shell/popup/RootPopup.h"
#include "shell/tooltip/YarboTooltipManager.h"
#include "title/AssetDownloadPopup.h"
#include "title/account/TopDataTransfer.h"
#include "title/account/UserDataDeleteConfirmPopup.h"

namespace
{

/// Throws away all downloads and what the device remembers of the game; the player stays.
class CacheClearPopup : public BasePopup
{
public:
    static inline const LayoutOf<CacheClearPopup> LAYOUT{LayoutPopupName::CACHE_CLEAR_POPUP};

    Task<> OnCreate() override
    {
        rootPopup->SetPositiveButtonSe(ButtonSeList::NONE);
        return {};
    }

    Task<> OnClickPositive() override
    {
        SetPositiveButtonEnable(false);
        ResourceManager::CancelDownload(); // one that was left running has no place to go to any more
        {
            const YarboIndicatorManager::Wait wait;
            // First of all: should a step fail half way, the next tap on the title makes up for it.
            YarboInitialStatusManager::Instance().isEnvironmentPrepared = false;
            LocalSaveUtil::ResetUserLocalSave();
            co_await AssetBundleDownloadCache::Records().DeleteAll();
        }
        co_await ResourceManager::SetResourceLoadType(VyxEnum::ResourceLoadType::STREAMING);
        co_await EnvironmentUtil::PrepareEnvironment(true);
        co_await YarboTooltipManager::Instance()->ShowPopTooltip(Message(Msg::CACHE_CLEARED));
        Close(true);
    }
};

/// The first of two questions.
class UserDataDeletePopup : public BasePopup
{
public:
    static inline const LayoutOf<UserDataDeletePopup> LAYOUT{LayoutPopupName::USER_DATA_DELETE_POPUP};

    Task<> OnClickPositive() override { co_await OpenPopup<UserDataDeleteConfirmPopup>(); }
};

/// The menu opens also when the tables could not be fetched; an entry that speaks in their words tries once more.
Task<> RequireTables()
{
    if (!MasterDataCache::IsReady())
        co_await EnvironmentUtil::PrepareEnvironment(true);
}

} // namespace

COMPONENT(CacheClearPopup)
COMPONENT(UserDataDeletePopup)
COMPONENT(TopMenuPopup, OnClickNews, OnClickDataTransfer, OnClickInquiry, OnClickCacheClear, OnClickUserDataDelete,
          OnClickDownload)

Task<> TopMenuPopup::OnClickNews()
{
    co_await NewsPopup::ShowNewsPopup(NewsPopup::NewsType::STATIC);
}

Task<> TopMenuPopup::OnClickDataTransfer()
{
    co_await RequireTables();
    co_await ShowTopDataTransfer();
}

Task<> TopMenuPopup::OnClickInquiry()
{
    co_await WebViewPopup::ShowFaq();
}

Task<> TopMenuPopup::OnClickCacheClear()
{
    co_await OpenPopup<CacheClearPopup>();
}

Task<> TopMenuPopup::OnClickUserDataDelete()
{
    co_await RequireTables();
    co_await OpenPopup<UserDataDeletePopup>();
}

Task<> TopMenuPopup::OnClickDownload()
{
    if (!YarboInitialStatusManager::Instance().isEnvironmentPrepared)
        co_await EnvironmentUtil::PrepareEnvironment(true); // for the catalog
    co_await AssetDownloadPopup::ShowAllAssetDownloadPopup();
}
