#pragma once

#include "engine/base/Node.h"
#include "shell/popup/ConnectionErrorPopup.h"

class BasePopup;
class RootPopup;

/// The layer of the popups: over pages and views, under tooltips and the loading indicator.
class YarboPopupController : public Component
{
public:
    Ptr<Node> _popupRoot;
    Ptr<Node> _errorPopupRoot;
    Ptr<Node> _connectingErrorRoot;
    Ptr<Node> _preparationRoot; // unseen: where contents stand until their frame is there
    FIELDS(Component, _popupRoot, _errorPopupRoot, _connectingErrorRoot, _preparationRoot)

    Node& GetPreparationRoot() const { return *_preparationRoot; }
    Node& GetRoot() const { return *_popupRoot; }
    Node& GetErrorRoot() const { return *_errorPopupRoot; }

    /// From the end of its opening until it is gone. The newest that is seen is the top one.
    void Add(BasePopup& popup);
    void Remove(BasePopup& popup);
    const std::vector<Ptr<BasePopup>>& GetPopupList() const { return _popupList; }
    Observed<int> popupCount{0};

    /// Null when no popup is open.
    RootPopup* GetTopPopupRoot() const;
    void NotifyCurrentPopupChanged();

    /// Also while a popup is still opening, and while it closes.
    bool HasOpen() const;
    /// As its close button does.
    void CloseTopPopup();
    void CloseAll();

    // ---- The one popup of network and download errors ----

    ConnectionErrorPopup* GetConnectionErrPopup() const { return _connectionErrorPopup; }
    /// An error before that popup exists is shown as soon as it does.
    void OpenConnectionErrPopup(ConnectionErrorPopup::ErrorType errorType, bool critical);
    bool IsConnectionErrPopupOpen() const;
    void CloseConnectionErrPopup();

protected:
    void Created() override;

private:
    Task<> CreateConnectionErrorPopup();

    std::vector<Ptr<BasePopup>> _popupList; // newest last
    Ptr<ConnectionErrorPopup> _connectionErrorPopup;
    std::vector<std::pair<ConnectionErrorPopup::ErrorType, bool>> _earlyErrors;
};
