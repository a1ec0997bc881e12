/*
 * Shows what the server's refusals mean to the player: maintenance, an app that is too old, or
 * outdated data. The openers are entered in ServerNotices, through which the popups are reached
 * without naming their classes. Their buttons lead to the title page or to the store.
 */
#include "title/ServerNoticePopups.h"

#include "controls/text/BaseText.h"
#include "core/util/AppSettings.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Constant.h"
#include "shell/PageReturn.h"
#include "shell/ServerNotices.h"
#include "shell/services/PhoneServices.h"
#include "shell/transition/YarboUiViewTransitionManager.h"

COMPONENT(MaintenancePopup)
COMPONENT(UpdateAppPopup)
COMPONENT(UpdateResoucePopup)

namespace
{

constexpr int storeAddress = 16; // constants, by id
constexpr int maintenanceOfOnePage = 21;

// Returns the base type, so that the openers of different popups have the same result. The
// arguments are copies, which the coroutine keeps while the popup opens.
template<class Popup, class... Args>
Task<Ptr<BasePopup>> OpenNotice(Args... args)
{
    co_return co_await OpenPopup<Popup>(args...);
}

/// These popups can answer the very first request, before any table is loaded.
const DTOConstant* FindConstant(int id)
{
    return MasterDataCache::IsReady() ? Master<ConstantMasterAccessor>().Find(id) : nullptr;
}

} // namespace

FILL_DOOR(ServerNotices::openMaintenance, OpenNotice<MaintenancePopup, int, std::string>)
FILL_DOOR(ServerNotices::openAppUpdate, OpenNotice<UpdateAppPopup>)
FILL_DOOR(ServerNotices::openResourceUpdate, OpenNotice<UpdateResoucePopup>)

void MaintenancePopup::SetData(int errorCode, const std::string& errorMessage)
{
    _maintenanceCode = errorCode;
    _textDateTime->SetText("");
    // "Text|10-12|more" shows "Text" with the period "10/12"; what follows the second bar is
    // dropped. Without a bar the whole text is the message and the label is hidden.
    const auto bar = errorMessage.find('|');
    _textDateTimeLabel->SetActive(bar != std::string::npos);
    if (errorMessage.empty())
        return; // the layout has a message of its own
    _message->SetText(errorMessage.substr(0, bar));
    if (bar == std::string::npos)
        return;
    std::string period = errorMessage.substr(bar + 1);
    period = period.substr(0, period.find('|'));
    std::ranges::replace(period, '-', '/');
    _textDateTime->SetText(period);
}

Task<> MaintenancePopup::OnClickClose()
{
    co_await YarboUiViewTransitionManager::Instance()->Close();
    // One code leaves the player in the game. If its constant cannot be found, the way leads to
    // the title as for other codes.
    if (const DTOConstant* ofOnePage = FindConstant(maintenanceOfOnePage);
        !ofOnePage || _maintenanceCode != ofOnePage->AsInt())
        co_await ReturnToTitle(false);
}

Task<> UpdateAppPopup::OnClickPositive()
{
    const DTOConstant* address = FindConstant(storeAddress);
    BrowserService::current->Open(address ? address->value : AppSettings::Current().storePageUrl);
    return {};
}

Task<> UpdateResoucePopup::OnClickPositive()
{
    return ReturnToTitle(true);
}
