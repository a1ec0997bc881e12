/*
 * Opens one more popup for each button of a menu popup: the purchase history, the music rights, or
 * a text from the notation table. The four documents share ShowDocument, which finds the row by
 * its id and shows it. The handlers start their task and return without waiting for it.
 */
#include "menu/OtherPopup.h"

#include "engine/base/ComponentClass.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Notation.h"
#include "popup/text/MusicRightsPopup.h"
#include "popup/text/ScrollTextPopup.h"
#include "shop/product/CurrencyHistory.h"

COMPONENT(OtherPopup, OnClickPurchaseHistory, OnClickTerms, OnClickPolicy, OnClickLaw, OnClickLicense,
          OnClickMusicRights)

namespace
{

// The heading comes through a pointer to member, so that a caller can pick another column: the
// licence notice passes name, the others keep title.
void ShowDocument(int notationId, std::string DTONotation::* title = &DTONotation::title)
{
    // An id without a row opens nothing and is only logged.
    if (const DTONotation* row = Master<NotationMasterAccessor>().Find(notationId))
        ScrollTextPopup::ShowScrollTextPopup(row->*title, row->text).Forget();
    else
        LogError("/notation has no row {}", notationId);
}

} // namespace

void OtherPopup::OnClickPurchaseHistory()
{
    ShowHistoryCurrencyPopup().Forget();
}

void OtherPopup::OnClickTerms()
{
    ShowDocument(NotationMasterAccessor::TERM_OF_SERVICE_ANDROID);
}

void OtherPopup::OnClickPolicy()
{
    ShowDocument(NotationMasterAccessor::PRIVATE_POLICY_ANDROID);
}

void OtherPopup::OnClickLaw()
{
    ShowDocument(NotationMasterAccessor::LAW_NOTICE);
}

void OtherPopup::OnClickLicense()
{
    ShowDocument(NotationMasterAccessor::LICENSE_NOTICE, &DTONotation::name);
}

void OtherPopup::OnClickMusicRights()
{
    MusicRightsPopup::ShowMusicRightsPopup().Forget();
}
