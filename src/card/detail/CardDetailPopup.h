#pragma once

#include "card/view/CardDetailUnit.h"
#include "shell/popup/BasePopup.h"

/// All about a card without leaving the page. From one of the player's own, its button leads to the detail page.
class CardDetailPopup final : public BasePopup
{
public:
    static inline const LayoutOf<CardDetailPopup> LAYOUT{LayoutPopupName::CARD_DETAIL_POPUP};

    /// `cardIdList` is what the detail page would page through; empty for all of the player's cards.
    static Task<Ptr<CardDetailPopup>> ShowCardDetailPopup(int cardId, DisplayStatusType displayType,
                                                          std::vector<int> cardIdList = {},
                                                          Row<SupportersModel> supporterModel = {}, int eventId = 0);

    void SetData(const CardDetailUnit::Data& data, std::vector<int> cardIdList);
    void OnClickChangeImage();
    Task<> OnClickPositive() override;

    FIELDS(BasePopup, _cardDetailUnit, _imageChangeButton)

private:
    Ptr<CardDetailUnit> _cardDetailUnit;
    Ptr<Node> _imageChangeButton;
    int _cardId = 0;
    std::size_t _imageIndex = 0;
    std::vector<int> _cardIdList;
};
