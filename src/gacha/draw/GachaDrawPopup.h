#pragma once

#include "card/view/CardUnits.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/text/BaseText.h"
#include "engine/view/ui/Image.h"
#include "gacha/draw/GachaDraw.h"
#include "masterdata/tables/Message.h"
#include "shell/popup/BasePopup.h"

/// Shows what a draw costs, and makes it. Who cannot pay is led to the shop instead.
class GachaDrawPopup final : public BasePopup
{
public:
    static inline const LayoutOf<GachaDrawPopup> LAYOUT{LayoutPopupName::GACHA_DRAW_POPUP};

    /// What the player holds of one thing, before and after.
    struct Change : Record
    {
        Ptr<Node> row;
        Ptr<BaseText> before;
        Ptr<BaseText> after;
        FIELDS(Record, row, before, after)

        void Show(int from, int to) const;
    };

    /// Ends when it is answered.
    static Task<> ShowGachaDrawPopup(GachaDetail detail, GachaDraw::Routine callBackConfirm,
                                     Msg::Id titleMessage = Msg::GACHA_DRAW_CONFIRM);

    void SetData(const GachaDetail& detail, GachaDraw::Routine callBackConfirm, Msg::Id titleMessage);

    Task<> OnCreate() override;
    Task<> OnClickPositive() override;
    Task<> OnClickCommerceLaw();

    FIELDS(BasePopup, _titleMessage, _gachaIntro, _times, _bonusRoot, _bonus, _bonuses, _bonusNone, _card, _payIcon,
           _ticket, _total, _paid, _free, _notice1, _notice1_1, _notice1_2, _notice2, _notice3, _notice4)

private:
    bool GotoProductShop() const { return _notEnoughCurrency; }
    void ShowChoice();
    void ShowBonus();
    void ShowTicket();
    void ShowCurrency();

    Ptr<BaseText> _titleMessage;
    Ptr<BaseText> _gachaIntro;
    Ptr<BaseText> _times;
    Ptr<Node> _bonusRoot;
    Ptr<Node> _bonus;
    std::vector<Ptr<IconUnitComponent>> _bonuses;
    Ptr<Node> _bonusNone;
    Ptr<CardMUnit> _card;
    Ptr<Image> _payIcon;
    Change _ticket;
    Change _total;
    Change _paid;
    Change _free;
    Ptr<Node> _notice1;   // free currency goes first
    Ptr<Node> _notice1_1; // too little currency
    Ptr<Node> _notice1_2; // too little paid currency
    Ptr<Node> _notice2;   // a choice is final
    Ptr<Node> _notice3;   // he has the chosen card at its highest rank
    Ptr<Node> _notice4;   // the tutorial's draw can be made again

    GachaDetail _gacha;
    GachaDraw::Routine _callBackConfirm = nullptr;
    bool _notEnoughCurrency = false;
};
