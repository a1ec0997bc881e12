#pragma once

#include "shell/popup/BasePopup.h"

class ScrollRectView;

/// The draws of a premium or choice gacha for which the player holds a ticket.
class TicketGachaPopup final : public BasePopup
{
public:
    static inline const LayoutOf<TicketGachaPopup> LAYOUT{LayoutPopupName::TICKET_GACHA_POPOP};

    void SetData(int gachaId);

    FIELDS(BasePopup, _scrollRectView)

private:
    Ptr<ScrollRectView> _scrollRectView;
};
