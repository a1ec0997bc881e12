/*
 * Shows the stamina before and after another battle and hands the choice to the page's navigator.
 * SetData subscribes to the stamina count, so the texts and _after, which decides whether a retry
 * is possible, follow a recovery while the popup is open.
 */
#include "result/popup/InGameResultRetryPopup.h"

#include "api/userdata/UserInfo.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "result/page/InGameResultLayoutSceneController.h"
#include "shell/header/HeaderUserInfo.h"

COMPONENT(InGameResultRetryPopup)

void InGameResultRetryPopup::SetData(Ptr<InGameResultLayoutSceneController> controller)
{
    _controller = std::move(controller);
    Keep(Store<UserInfo>().StaminaCount.Subscribe([this](int current) { ShowStamina(current); }));
}

void InGameResultRetryPopup::ShowStamina(int current)
{
    if (!_controller)
        return;
    // With 30 stamina and a cost of 40 this is -10, shown in the shortage text; 0 still suffices.
    _after = current - _controller->modelManager.stageStamina;
    _currentStamina->SetText(current);
    _afterStamina->SetText(_after);
    _afterStamina->GetNode().SetActive(_after >= 0);
    _afterStaminaShortage->SetText(_after);
    _afterStaminaShortage->GetNode().SetActive(_after < 0);
}

Task<> InGameResultRetryPopup::OnClickPositive()
{
    if (_after < 0)
        co_await showStaminaRecoveryPopup(StaminaType::STAMINA);
    // Asked again because the recovery may have changed _after through the subscription. If it is
    // still too little, the popup stays open.
    if (_after < 0)
        co_return;
    _controller->navigator.Retry();
    Close(true);
}

Task<> InGameResultRetryPopup::OnClickNegative()
{
    _controller->navigator.End();
    return {};
}
