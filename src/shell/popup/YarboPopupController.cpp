/*
 * Keeps the list of open popups, newest last, and on each change tells their frames which one is
 * on top. The connection error popup stands outside that list: it is loaded once at creation, and
 * errors that come earlier wait in _earlyErrors until it exists. HasOpen and CloseAll go by the
 * tagged frames in the tree instead of the list, so they also reach popups that have not been
 * added or are already removed.
 */
#include "shell/popup/YarboPopupController.h"

#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"
#include "engine/base/Log.h"
#include "engine/base/Wait.h"
#include "resources/ResourceManager.h"
#include "shell/popup/BasePopup.h"
#include "shell/popup/RootPopup.h"

COMPONENT(YarboPopupController)

namespace
{
const LayoutOf<ConnectionErrorPopup> connectionErrorLayout{LayoutPopupName::CONNECTING_ERROR_LAYOUT};
}

void YarboPopupController::Created()
{
    // Created cannot wait for the load, so the task runs on by itself. Until it is done,
    // _connectionErrorPopup is null and the methods below check for that.
    CreateConnectionErrorPopup().Forget();
}

Task<> YarboPopupController::CreateConnectionErrorPopup()
{
    // Without it no error could be answered, so this does not give up.
    std::shared_ptr<const Layout> layout;
    while (!layout)
    {
        try
        {
            // A failed load leaves the layout null, whether it throws or returns nothing, and the
            // loop then tries again.
            layout = co_await ResourceManager::LoadAssetAsync<Layout>(connectionErrorLayout.path);
        }
        catch (const std::exception& error)
        {
            LogError("the connection error popup is missing: {}", error.what());
        }
        // The pause of one second keeps a failing load from being repeated without a break, and it
        // carries the destroy token because the loop has no other end than a loaded layout.
        if (!layout)
            co_await Delay(1, TimeKind::Real, DestroyToken());
    }
    Node& node = layout->Instantiate(*_connectingErrorRoot);
    _connectionErrorPopup = node.Get<ConnectionErrorPopup>();
    // Hidden before the waiting errors are opened; the other way round would hide an error that
    // has just been shown.
    node.SetActive(false);
    // The exchange empties the member as it hands the errors over, so they are opened once, in the
    // order they came.
    for (const auto& [errorType, critical] : std::exchange(_earlyErrors, {}))
        _connectionErrorPopup->Open(errorType, critical);
}

void YarboPopupController::Add(BasePopup& popup)
{
    _popupList.push_back(&popup);
    NotifyCurrentPopupChanged();
    // The count is set last, so whoever watches it finds the list and the top popup already up to
    // date.
    popupCount.Set(static_cast<int>(_popupList.size()));
}

void YarboPopupController::Remove(BasePopup& popup)
{
    // Entries whose popup is already gone are swept out along with the one asked for.
    std::erase_if(_popupList, [&](const Ptr<BasePopup>& one) { return !one || one == &popup; });
    NotifyCurrentPopupChanged();
    popupCount.Set(static_cast<int>(_popupList.size()));
}

RootPopup* YarboPopupController::GetTopPopupRoot() const
{
    // The search runs from the newest back and passes over popups that are gone or hidden, so a
    // hidden newest popup leaves the top to the one before it.
    for (auto popup = _popupList.rbegin(); popup != _popupList.rend(); ++popup)
        if (*popup && (*popup)->GetNode().IsActiveInTree())
            return (*popup)->rootPopup;
    return nullptr;
}

void YarboPopupController::NotifyCurrentPopupChanged()
{
    const RootPopup* top = GetTopPopupRoot();
    for (const Ptr<BasePopup>& popup : _popupList)
        if (popup && popup->rootPopup)
            popup->rootPopup->OnCurrentPopupChanged(top);
}

bool YarboPopupController::HasOpen() const
{
    return !Tree::FindAllWithTag(RootPopup::TAG).empty();
}

void YarboPopupController::CloseTopPopup()
{
    if (RootPopup* top = GetTopPopupRoot())
        top->OnClickCloseIcon();
}

void YarboPopupController::CloseAll()
{
    for (const Node* frame : Tree::FindAllWithTag(RootPopup::TAG))
        frame->Get<RootPopup>()->SweepAway();
    // Contents still waiting here have no frame yet, so the sweep over the frames does not reach
    // them.
    _preparationRoot->DestroyChildren();
}

void YarboPopupController::OpenConnectionErrPopup(ConnectionErrorPopup::ErrorType errorType, bool critical)
{
    if (_connectionErrorPopup)
        _connectionErrorPopup->Open(errorType, critical);
    else
        _earlyErrors.emplace_back(errorType, critical);
}

bool YarboPopupController::IsConnectionErrPopupOpen() const
{
    return _connectionErrorPopup && _connectionErrorPopup->IsOpen();
}

void YarboPopupController::CloseConnectionErrPopup()
{
    if (_connectionErrorPopup)
        _connectionErrorPopup->OnClickClose().Forget();
}
