#pragma once

#include "shell/popup/BasePopup.h"

/// The ways to the history of purchases and to the game's documents. It stays open below them.
class OtherPopup : public BasePopup
{
public:
    static inline const LayoutOf<OtherPopup> LAYOUT{LayoutPopupName::OTHER_POPUP};

    static Task<Ptr<OtherPopup>> ShowOtherPopup() { return OpenPopup<OtherPopup>(); }

    void OnClickPurchaseHistory();
    void OnClickTerms();
    void OnClickPolicy();
    void OnClickLaw();
    void OnClickLicense();
    void OnClickMusicRights();
};
