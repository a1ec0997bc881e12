#include "shell/popup/BasePopup.h"

#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"
#include "engine/base/Wait.h"
#include "resources/ResourceManager.h"
#include "shell/popup/RootPopup.h"
#include "shell/popup/YarboPopupController.h"
#include "shell/popup/YarboUiPopupManager.h"

COMPONENT(BasePopup)

Task<> BasePopup::Open()
{
    const Ptr<BasePopup> self = this;
    const auto layout = co_await ResourceManager::LoadAssetAsync<Layout>("common/prefabs/popup/rootpopup_prefab");
    if (!self)
        throw Cancelled();
    auto& popups = *YarboUiPopupManager::Instance()->GetController();
    Node& frame = layout->Instantiate(_isErrorPopup ? popups.GetErrorRoot() : popups.GetRoot());
    frame.tag = RootPopup::TAG;
    rootPopup = frame.Get<RootPopup>();
    rootPopup->SetContent(*this);
    rootPopup->Init();
    co_await OnCreate();
    if (!self)
        throw Cancelled(); // everything was closed meanwhile
    rootPopup->Open();
}

void BasePopup::Close(bool isPositive)
{
    if (rootPopup)
        rootPopup->CloseWindow(isPositive);
}

Task<> BasePopup::WaitForClose()
{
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
    rootPopup->SetPositiveButtonSe(name);
}

void BasePopup::SetPositiveButtonEnable(bool enable)
{
    rootPopup->SetPositiveButtonEnable(enable);
}

void BasePopup::Resize(PopupSizeType type)
{
    _popupSizeType = type;
    if (rootPopup)
        rootPopup->Resize(type);
}

Task<> BasePopup::OnClose(CloseType closeType)
{
    if (_onClose)
        _onClose(closeType);
    return {};
}

Task<> BasePopup::OnClickPositive()
{
    if (_onClickPositive)
        _onClickPositive();
    return {};
}

Task<> BasePopup::OnClickNegative()
{
    if (_onClickNegative)
        _onClickNegative();
    return {};
}
