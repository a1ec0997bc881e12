#pragma once

#include "card/list/CardRefine.h"
#include "card/view/CardCells.h"
#include "core/util/YarboEnum.h"

class BaseTextButton;
class GridView;

/// The player's cards in a grid, with the buttons that refine and sort them: ui/card_list. It shares the saved refine
/// choice with all other card lists, and begins with that or with none.
class CardListComponent final : public Component
{
public:
    struct Data : CardRefine
    {
        int eventId = 0;
        std::vector<int> skillTypeList = {}; // no card has one, so any entry empties the list
        CardSortType cardSortType = CardSortType::RARITY;
        OrderBy orderBy = OrderBy::DESC;
        std::vector<int> lockMemberIdList = {};  // members who are in the deck already
        int lockCardId = 0;                      // the card in the slot being edited
        std::vector<int> organizedCardList = {}; // the deck; 0 is an empty slot
        std::function<void(int cardId)> onClickCard = {};
        std::function<void(int cardId, std::vector<int> cardIdList)> onLongTapCard = {};
        std::function<void(int cardId)> onUnlockCard = {};
        float scrollPosition = 0; // kept up to date
        std::string customSE = {};
    };

    void SetData(Data data);
    Data& GetData() { return _data; }
    /// At SetData, and after each change of the refine choice, the key or the order.
    Event<const Data&> dataObserver;
    /// In their order.
    const std::vector<int>& GetCardIdList() const { return _cardIdList; }
    /// If a card or an accessory has changed since the last time, builds the list again where it stands.
    void ReSortIfTargetIdNotZero();

    /// The player's cards that the record lets through, in its order.
    static std::vector<int> SetCardList(const Data& data);
    /// Moves the deck's cards to the front of the list, and gives its cells without their callbacks. That of the slot
    /// being edited is the first.
    static std::vector<CardMCellData> SetItemList(std::vector<int>& cardIdList, const Data& data);

    Task<> OnClickRefinePopup();
    Task<> OnClickSortPopup();
    void OnClickOrder();

    FIELDS(Component, _gridView, _countText, _sortButton, _btnOrder, _whereButton, _isShowBadge)

private:
    void Rebuild(bool toTop = true);
    void ShowCells(bool toTop = true);
    void SetWhereOnOff(bool isOn);

    Ptr<GridView> _gridView;
    Ptr<BaseText> _countText;
    Ptr<BaseTextButton> _sortButton;
    Ptr<BaseTextButton> _btnOrder;
    Ptr<BaseTextButton> _whereButton;
    bool _isShowBadge = true;

    Data _data;
    std::vector<int> _cardIdList;
    bool _hasChanges = false;
    Subscription _scrolling;
    Subscription _cardChanges;
    Subscription _accessoryChanges; // the list may be sorted by values that count them
};
