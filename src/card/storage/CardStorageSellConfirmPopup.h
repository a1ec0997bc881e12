#pragma once

#include "card/storage/StoredCards.h"
#include "shell/popup/BasePopup.h"

class CardSellResult;
class GridView;

/// Shows the copies and the medals for them, and sells them when the player agrees.
class CardStorageSellConfirmPopup final : public BasePopup
{
public:
    static inline const LayoutOf<CardStorageSellConfirmPopup> LAYOUT{LayoutPopupName::CARD_SELL_CONFIRM_POPUP};

    /// One card id for each copy.
    static Task<> ShowCardSellPopup(std::vector<int> cardIdList);

    void SetData(std::vector<int> cardIdList);
    StoredCards::Sale GetAnswer() const { return _sale; }
    Task<> OnClickPositive() override;

    FIELDS(BasePopup, _gridView, _medals, _notice)

private:
    Ptr<GridView> _gridView;
    Ptr<CardSellResult> _medals;
    Ptr<Node> _notice; // that SSR cards are among them
    std::vector<int> _cardIdList;
    StoredCards::Sale _sale;
};
