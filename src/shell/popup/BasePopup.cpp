/*
 * Takes a popup's content from its layout into an open frame and tells callers how the player
 * answered. OpenWith builds the content under the preparation root, lets the caller fill it, then
 * has Open put a RootPopup around it. The setters work with or without a frame: they store the
 * value here, where SetContent later picks it up, and pass it on at once if the frame stands. The
 * outcome is written by the frame and read by the waiting tasks.
 */
#include "shell/popup/BasePopup.h"

#include "engine/base/ComponentClass.h"
#include "engine/base/Wait.h"
#include "shell/YarboIndicatorManager.h"
#include "shell/popup/RootPopup.h"
#include "shell/popup/YarboPopupController.h"
#include "shell/popup/YarboUiPopupManager.h"

COMPONENT(BasePopup)

namespace
{
const LayoutOf<RootPopup> frameLayout{"common/prefabs/popup/rootpopup_prefab"};

YarboPopupController& Layer()
{
    return *YarboUiPopupManager::Instance()->GetController();
}
} // namespace

Task<Ptr<BasePopup>> BasePopup::OpenWith(NamedLayout layout, std::function<Task<>(Component&)> fill)
{
    // An optional, so that this wait can end before the task does; if something throws, it ends
    // with the other locals.
    std::optional<YarboIndicatorManager::Wait> wait(std::in_place);
    const Ptr<BasePopup> popup =
        (co_await NamedLayout::Instantiate(std::move(layout), &Layer().GetPreparationRoot()))->Get<BasePopup>();
    try
    {
        co_await fill(*popup);
        // The popup may have been destroyed while fill was waiting.
        if (!popup)
            throw Cancelled();
        co_await popup->Open();
    }
    catch (...)
    {
        // After SetContent the content hangs below the frame, so the frame's node is the one to
        // destroy. Before that there is only the content's own.
        if (popup)
            (popup->rootPopup ? popup->rootPopup->GetNode() : popup->GetNode()).Destroy();
        throw;
    }
    // Whoever else waits must not keep the player from the popup.
    wait.reset();
    YarboIndicatorManager::Instance()->Hide(true);
    Layer().Add(*popup);
    co_return popup;
}

/// Puts the frame around the content. Ends when the popup begins to open.
Task<> BasePopup::Open()
{
    // The root is chosen after fill has ended, so SetData may still set _isErrorPopup. A later
    // change does not move the frame.
    const auto frame = co_await frameLayout.Instantiate(_isErrorPopup ? Layer().GetErrorRoot() : Layer().GetRoot());
    if (!Exists())
    {
        // Nothing links this frame to the content yet, so the cleanup in OpenWith could not reach
        // it.
        frame->GetNode().Destroy();
        throw Cancelled();
    }
    frame->GetNode().tag = RootPopup::TAG;
    // Must be set before OnCreate, which may use the frame, as MessagePopup does. SetContent goes
    // before Init, because Init reads the popup.
    rootPopup = frame;
    rootPopup->SetContent(*this);
    rootPopup->Init();
    co_await OnCreate();
    // A plain Close during OnCreate does not throw here: RootPopup::Open then does nothing, and
    // the outcome is kept for WaitForAnswer.
    if (!Exists() || _outcome == Outcome::SweptAway)
        throw Cancelled(); // everything was closed meanwhile
    rootPopup->Open();
}

void BasePopup::Close(bool isPositive)
{
    // Without a frame the call is dropped, so a Close from within SetData does not stop the popup
    // from opening.
    if (rootPopup)
        rootPopup->CloseWindow(isPositive);
}

Task<bool> BasePopup::WaitForAnswer()
{
    // With _autoClose the outcome turns Positive while OnClickPositive may still run, so the
    // step's end is awaited too; only then is a failure known.
    co_await Until([this] { return (_outcome != Outcome::None || !Exists()) && !_isInPositiveStep; });
    if (_outcome == Outcome::Cancel)
        co_return false;
    if (_outcome != Outcome::Positive || _hasPositiveStepFailed)
        throw Cancelled();
    co_return true;
}

Task<> BasePopup::WaitForClose()
{
    // Captures the frame, not this popup, which is destroyed together with it. Ends at once if
    // there was no frame.
    co_await Until([frame = rootPopup] { return !frame || frame->IsClose(); });
}

Task<> BasePopup::WaitForCloseComplete()
{
    co_await Until([frame = rootPopup] { return !frame; });
}

void BasePopup::SetTitle(const std::string& titleName)
{
    _titleName = titleName;
    if (rootPopup)
        rootPopup->SetTitle(titleName);
}

void BasePopup::SetButtonType(int types)
{
    // For example 5 (1 + 4) shows both buttons, and 2 shows neither, as the CLOSE_ICON bit is not
    // looked at.
    _showNagativeButton = types & static_cast<int>(PopupButtonType::NAGATIVE_BUTTON);
    _showPositiveButton = types & static_cast<int>(PopupButtonType::POSITIVE_BUTTON);
    if (rootPopup)
        rootPopup->SetButtonType(_showNagativeButton, _showPositiveButton);
}

void BasePopup::SetHeader(bool enable)
{
    _showHeader = enable;
    if (rootPopup)
        rootPopup->SetHeader(enable);
}

void BasePopup::SetFooter(bool enable)
{
    _showFooter = enable;
    if (rootPopup)
        rootPopup->SetFooter(enable);
}

void BasePopup::SetPopupButtonName(const std::string& nagative, const std::string& positive)
{
    SetNegativeButtonName(nagative);
    SetPositiveButtonName(positive);
}

void BasePopup::SetNegativeButtonName(const std::string& name)
{
    _nagativeButtonName = name;
    if (rootPopup)
        rootPopup->SetNegativeButtonName(name);
}

void BasePopup::SetPositiveButtonName(const std::string& name)
{
    _positiveButtonName = name;
    if (rootPopup)
        rootPopup->SetPositiveButtonName(name);
}

void BasePopup::SetPositiveButtonSE(const std::string& name)
{
    // While this is empty, SetContent leaves the button's sound as the frame has it.
    _positiveButtonSe = name;
    if (rootPopup)
        rootPopup->SetPositiveButtonSe(name);
}

void BasePopup::SetPositiveButtonEnable(bool enable)
{
    _isPositiveButtonEnabled = enable;
    if (rootPopup)
        rootPopup->SetPositiveButtonEnable(enable);
}

void BasePopup::Resize(PopupSizeType type)
{
    _popupSizeType = type;
    if (rootPopup)
        rootPopup->Resize(type);
}
