#pragma once

#include "shell/popup/BasePopup.h"

/// Picks one of the sort keys that its opener allows.
class CardListSortPopup final : public BasePopup
{
public:
    static inline const LayoutOf<CardListSortPopup> LAYOUT{LayoutPopupName::CARD_LIST_SORT_POPUP};

    /// None when the player cancels. Without a list it offers every key.
    static Task<std::optional<CardSortType>> ShowCardSortPopup(CardSortType type,
                                                               std::vector<CardSortType> showList = {});

    // For the button beside the one that opens it.
    static std::string OrderName(OrderBy order);
    static OrderBy Reversed(OrderBy order) { return order == OrderBy::DESC ? OrderBy::ASC : OrderBy::DESC; }

    void SetData(CardSortType selectType, const std::vector<CardSortType>& showList);
    CardSortType GetAnswer() const { return _selectType; }

private:
    CardSortType _selectType = CardSortType::NONE;
};
