#include "title/ServerNoticePopups.h"

#include "controls/text/BaseText.h"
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

template<class Popup>
Task<Ptr<BasePopup>> OpenNotice(int resultCode, std::string text)
{
    if constexpr (std::is_same_v<Popup, MaintenancePopup>)
        co_return co_await OpenPopup<Popup>(resultCode, text);
    else
        co_return co_await OpenPopup<Popup>();
}

const bool doorsAreOpen = []
{
    ServerNotices::openMaintenance = OpenNotice<MaintenancePopup>;
    ServerNotices::openAppUpdate = OpenNotice<UpdateAppPopup>;
    ServerNotices::openResourceUpdate = OpenNotice<UpdateResoucePopup>;
    return true;
}();

} // namespace

void MaintenancePopup::SetData(int errorCode, const std::string& errorMessage)
{
    _maintenanceCode = errorCode;
    _textDateTime->SetText("");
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
    if (_maintenanceCode != Master<ConstantMasterAccessor>().GetIntValue(maintenanceOfOnePage))
        co_await ReturnToTitle(false);
}

Task<> UpdateAppPopup::OnClickPositive()
{
    BrowserService::current->Open(Master<ConstantMasterAccessor>().GetStrValue(storeAddress));
    return {};
}

Task<> UpdateResoucePopup::OnClickPositive()
{
    return ReturnToTitle(true);
}
