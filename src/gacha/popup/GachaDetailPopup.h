#pragma once

#include "shell/popup/BasePopup.h"

class GachaDetailPopupOdds;
class TabControllerWithSelectionAnimation;

/// The odds of a gacha: those of an ordinary draw, and on a second tab those of its special places.
class GachaDetailPopup final : public BasePopup
{
public:
    static inline const LayoutOf<GachaDetailPopup> LAYOUT{LayoutPopupName::GACHA_DETAIL_POPUP};

    /// Of all its draws, or of the one that a ticket pays for. A selection gacha asks for its choice first.
    static Task<> ShowGachaDetailPopup(int gachaId, bool isTicket, int gachaDetailId);

    void SetData(int gachaId, bool isTicket, int gachaDetailId);

    FIELDS(BasePopup, _tab, _normalOdds, _specialOdds)

private:
    void OnClickTab(int index);

    Ptr<TabControllerWithSelectionAnimation> _tab;
    Ptr<GachaDetailPopupOdds> _normalOdds;
    Ptr<GachaDetailPopupOdds> _specialOdds;
};
