#include "title/ServerNoticePopups.h"

#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Constant.h"
#include "shell/PageReturn.h"
#include "shell/ServerNotices.h"
#include "shell/popup/YarboUiPopupManager.h"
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
ServerNotices::Opener Opener(const char* path)
{
    return [path](int resultCode, std::string text) -> Task<Ptr<BasePopup>>
    {
        return [](std::string path, int resultCode, std::string text) -> Task<Ptr<BasePopup>>
        {
            co_return co_await YarboUiPopupManager::Instance()->Show<Popup>(
                path,
                [&](Popup& popup)
                {
                    if constexpr (std::is_same_v<Popup, MaintenancePopup>)
                        popup.SetData(resultCode, text);
                });
        }(path, resultCode, std::move(text));
    };
}

const bool doorsAreOpen = []
{
    ServerNotices::openMaintenance = Opener<MaintenancePopup>("misc/prefabs/page/top/popup/maintenancepopup_prefab");
    ServerNotices::openAppUpdate = Opener<UpdateAppPopup>("misc/prefabs/page/top/popup/updateapppopup_prefab");
    ServerNotices::openResourceUpdate =
        Opener<UpdateResoucePopup>("misc/prefabs/page/top/popup/updateresourcepopup_prefab");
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
