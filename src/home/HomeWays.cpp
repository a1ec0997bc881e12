/*
 * Opens the present box and the love page. The box is shown, and its click logged, only after the
 * present list was fetched successfully; the love page first makes sure that the remembered member
 * is still a current one.
 */
#include "home/HomeWays.h"

#include "api/endpoints/PresentRequests.h"
#include "api/localsave/LocalSaveLove.h"
#include "api/localsave/LocalSavePresent.h"
#include "masterdata/Constant.h"
#include "rules/MemberUtil.h"
#include "shell/contexts/MemberContexts.h"
#include "shell/services/AppBackendManager.h"
#include "shop/present/PresentBox.h"

Task<> OpenPresentBox()
{
    const int sort = std::to_underlying(LocalSavePresent::Instance().sortType);
    if (!(co_await UserPresentListRequest().Post({.sort = sort})).ok)
        co_return;
    co_await ShowPresentBox();
    AppBackendManager::Instance().LogActionMypageClick("present");
}

void OpenLastLoveMemberPage(const PageOptions& options)
{
    LocalSaveLove& record = LocalSaveLove::Instance();
    if (!std::ranges::count(MemberUtil::GetCurrentMemberIds(), record.lastSelectedMemberId))
    {
        // The default is also saved, so it replaces the outdated member for later readers of the
        // record.
        record.lastSelectedMemberId = Constant::DEFAULT_CONCIERGE_MYPAGE_MEMBER_DATA();
        record.Save();
    }
    OpenPage(LoveMemberMainPageContext{.memberId = record.lastSelectedMemberId}, options);
}
