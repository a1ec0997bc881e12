/*
 * Passes each request on to the popup controller given by SetController, so callers need not know
 * where it stands.
 */
#include "shell/popup/YarboUiPopupManager.h"

#include "shell/popup/YarboPopupController.h"

COMPONENT(YarboUiPopupManager)

void YarboUiPopupManager::ShowErrorRetryPopup(ConnectionErrorPopup::ErrorType errorType, bool critical)
{
    _yarboPopupController->OpenConnectionErrPopup(errorType, critical);
}

bool YarboUiPopupManager::HasOpen() const
{
    // Before a controller is set the answer is simply no. The other calls need one to be there.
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
