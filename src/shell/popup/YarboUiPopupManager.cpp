#include "shell/popup/YarboUiPopupManager.h"

#include "engine/base/Layout.h"
#include "resources/ResourceManager.h"
#include "shell/YarboIndicatorManager.h"
#include "shell/popup/MessagePopup.h"
#include "shell/popup/RootPopup.h"
#include "shell/popup/YarboPopupController.h"

COMPONENT(YarboUiPopupManager)

Task<Ptr<BasePopup>> YarboUiPopupManager::Instantiate(std::string path)
{
    const YarboIndicatorManager::Wait wait;
    co_return &Instantiate(*co_await ResourceManager::LoadAssetAsync<Layout>(path));
}

BasePopup& YarboUiPopupManager::Instantiate(const Layout& layout)
{
    Node& content = layout.Instantiate(Instance()->_yarboPopupController->GetPreparationRoot());
    auto* popup = content.Get<BasePopup>();
    if (!popup)
    {
        content.Destroy();
        throw std::runtime_error(content.name + " has no popup content");
    }
    YarboIndicatorManager::Instance()->Hide(true);
    return *popup;
}

Task<> YarboUiPopupManager::Prepare(Task<> preparation)
{
    const YarboIndicatorManager::Wait wait;
    co_await preparation;
}

Task<> YarboUiPopupManager::Open(Ptr<BasePopup> popup)
{
    const YarboIndicatorManager::Wait wait;
    try
    {
        co_await popup->Open();
    }
    catch (...)
    {
        if (popup)
            (popup->rootPopup ? popup->rootPopup->GetNode() : popup->GetNode()).Destroy();
        throw;
    }
    // Whoever else waits must not keep the player from the popup.
    YarboIndicatorManager::Instance()->Hide(true);
    _yarboPopupController->Add(*popup);
}

Task<Ptr<MessagePopup>> YarboUiPopupManager::ShowSimpleMessagePopup()
{
    return Show<MessagePopup>("common/prefabs/popup/messagepopup/simplemessagepopup_prefab");
}

void YarboUiPopupManager::ShowErrorRetryPopup(ConnectionErrorPopup::ErrorType errorType, bool critical)
{
    _yarboPopupController->OpenConnectionErrPopup(errorType, critical);
}

bool YarboUiPopupManager::HasOpen() const
{
    return _yarboPopupController && _yarboPopupController->HasOpen();
}

void YarboUiPopupManager::CloseTop()
{
    _yarboPopupController->CloseTopPopup();
}

void YarboUiPopupManager::CloseAll()
{
    _yarboPopupController->CloseAll();
}
