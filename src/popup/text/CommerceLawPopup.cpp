/*
 * Shows a legal notice with an optional term. SetData switches scrolling off and OnOpen switches
 * it on again, so SetData has to come first.
 */
#include "popup/text/CommerceLawPopup.h"

#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/view/ui/ScrollArea.h"

COMPONENT(CommerceLawPopup)

Task<Ptr<CommerceLawPopup>> CommerceLawPopup::ShowCommerceLawPopup(std::string term)
{
    return OpenPopup<CommerceLawPopup>(std::move(term));
}

void CommerceLawPopup::SetData(const std::string& term)
{
    _termArea->SetActive(!term.empty());
    _termText->SetText(term);
    _scrollRect->SetEnabled(false); // until the popup stands still
}

Task<> CommerceLawPopup::OnOpen()
{
    _scrollRect->SetEnabled(true);
    return {};
}
