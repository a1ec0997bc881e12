#pragma once

#include "core/corelib/SingletonComponent.h"
#include "shell/header/YarboHeader.h"

/// Keeps the one header that lies over every page. There is none before the login, and nothing here does anything then.
class YarboHeaderManager : public SingletonComponent<YarboHeaderManager>
{
public:
    Task<> InitializeHeader();
    void DestroyHeader();

    void Show(YarboHeader::HeaderType headerType);
    void Hide();
    void SetTitle(const std::string& title);
    void SetOption(YarboHeader::ShowOption option);
    void ShowBack(bool enable);
    void ShowMenu(bool show);
    void OverrideBackButton(std::function<void()> callback);
    void OverrideHelpButton(std::function<void()> callback);

private:
    Ptr<YarboHeader> _header;
};
