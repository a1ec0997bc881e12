#include "popup/text/ScrollTextPopup.h"

#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Notation.h"

COMPONENT(ScrollTextPopup)

Task<Ptr<ScrollTextPopup>> ScrollTextPopup::ShowScrollTextPopup(std::string title, std::string text, bool isAgreement)
{
    return OpenPopup<ScrollTextPopup>(std::move(title), std::move(text), isAgreement);
}

void ScrollTextPopup::SetData(int notationId)
{
    const DTONotation& notation = Master<NotationMasterAccessor>().Require(notationId);
    SetData(notation.title, notation.text, false);
}

void ScrollTextPopup::SetData(const std::string& title, const std::string& bodyText, bool isAgreement)
{
    SetTitle(title);
    _showPositiveButton = isAgreement;
    _text->SetText(bodyText);
}
