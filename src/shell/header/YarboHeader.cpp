#include "shell/header/YarboHeader.h"

#include "controls/text/BaseText.h"
#include "engine/view/ui/Touch.h"
#include "shell/header/HeaderMoney.h"

COMPONENT(YarboHeader, OnClickBack, OnClickHelp, OnCliCkMenu)

void YarboHeader::Show(HeaderType headerType)
{
    for (const HeaderInfo& info : _headerInfoList)
        info.header->SetActive(info.headerType == headerType);
    _item->GetNode().SetActive(false);
    GetNode().SetActive(true);
}

void YarboHeader::SetItemImage(int itemId, int number)
{
    _item->SetItemImage(itemId, number);
    _item->GetNode().SetActive(true);
}

void YarboHeader::SetTitle(const std::string& title)
{
    _titleText->SetText(title);
}

void YarboHeader::SetHeaderOption(ShowOption option)
{
    _baseImage->SetActive(option.title);
    _titleText->GetNode().SetActive(option.title);
    _helpButton->SetActive(option.help);
    ShowBack(option.back);
    ShowMenu(option.menu);
}

// Copies are called, because an action may put another in its own place.

/// A double tap leads back one page, although the next one may stand there by its second half.
void YarboHeader::OnClickBack()
{
    if (Clock::Now() - _lastBack < Touch::DoubleTapTime)
        return;
    _lastBack = Clock::Now();
    if (const auto action = onBack)
        action();
}

void YarboHeader::OnClickHelp()
{
    if (const auto action = onHelp)
        action();
}
