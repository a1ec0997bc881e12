/*
 * Creates and destroys the shared header and passes the pages' wishes on to it. A wish made while
 * there is no header is dropped, not kept for later, so InitializeHeader has to be finished first.
 */
#include "shell/header/YarboHeaderManager.h"

COMPONENT(YarboHeaderManager)

Task<> YarboHeaderManager::InitializeHeader()
{
    // A second call keeps the header that is there, with its callbacks.
    if (_header)
        co_return;
    _header = co_await YarboHeader::LAYOUT.Instantiate(GetNode());
    Hide(); // until a page says what it wants
}

void YarboHeaderManager::DestroyHeader()
{
    if (_header)
        _header->GetNode().Destroy();
    // Cleared so that later calls do nothing and InitializeHeader can make a new one.
    _header = nullptr;
}

void YarboHeaderManager::Show(YarboHeader::HeaderType headerType)
{
    if (_header)
        _header->Show(headerType);
}

void YarboHeaderManager::Hide()
{
    if (_header)
        _header->GetNode().SetActive(false);
}

void YarboHeaderManager::SetTitle(const std::string& title)
{
    if (_header)
        _header->SetTitle(title);
}

void YarboHeaderManager::SetOption(YarboHeader::ShowOption option)
{
    if (_header)
        _header->SetHeaderOption(option);
}

void YarboHeaderManager::ShowBack(bool enable)
{
    if (_header)
        _header->ShowBack(enable);
}

void YarboHeaderManager::ShowMenu(bool show)
{
    if (_header)
        _header->ShowMenu(show);
}

void YarboHeaderManager::OverrideBackButton(std::function<void()> callback)
{
    // Replaces the action of the page before; an empty function leaves the button without effect.
    if (_header)
        _header->onBack = std::move(callback);
}

void YarboHeaderManager::OverrideHelpButton(std::function<void()> callback)
{
    if (_header)
        _header->onHelp = std::move(callback);
}
