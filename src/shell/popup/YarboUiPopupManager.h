#pragma once

#include "core/corelib/SingletonComponent.h"
#include "engine/base/ComponentClass.h"
#include "shell/popup/ConnectionErrorPopup.h"

class YarboPopupController;

/// The way to the popups' layer. A popup is opened by `Ask` or `OpenPopup`.
class YarboUiPopupManager : public SingletonComponent<YarboUiPopupManager>
{
public:
    YarboPopupController* GetController() const { return _yarboPopupController; }
    void SetController(Ptr<YarboPopupController> controller) { _yarboPopupController = std::move(controller); }

    void ShowErrorRetryPopup(ConnectionErrorPopup::ErrorType errorType, bool critical);

    bool HasOpen() const;
    void CloseTop();
    /// Whoever still asks one of them is cancelled.
    void CloseAll();

private:
    Ptr<YarboPopupController> _yarboPopupController;
};
