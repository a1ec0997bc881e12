#pragma once

#include "api/userdata/UserSupporter.h"
#include "card/list/CardListComponent.h"
#include "shell/popup/BasePopup.h"

class SupportCardListComponent;
class TabControllerWithSelectionAnimation;

/// Picks one of the player's cards, or one that another player lends: OpenPopup<CardListPopup>({.lockCardId = id, ...})
class CardListPopup final : public BasePopup
{
public:
    static inline const LayoutOf<CardListPopup> LAYOUT{LayoutPopupName::CARD_LIST_POPUP};

    struct Data
    {
        int eventId = 0;
        bool clickCardToClose = true;
        CardSortType cardSortType = CardSortType::RARITY;
        OrderBy orderBy = OrderBy::DESC;
        std::function<void(int cardId)> onClickCard = {};
        std::function<void(int cardId, std::vector<int> cardIdList)> onLongTapCard = {};
        std::function<void(int cardId)> onUnlockCard = {}; // the card in the slot was tapped; the popup closes
        std::function<void(Row<SupportersModel>)> onClickSupportCard = {};
        std::function<void()> onUnlockSupportCard = {}; // the borrowed card was tapped; the popup stays
        int lockCardId = 0;                             // the card in the slot being edited
        std::vector<int> lockMemberIdList = {};         // members in the deck; that of the slot may be picked again
        std::vector<int> organizedCardList = {};        // the deck
        int organizedSupportCard = 0;                   // the card id that it borrows
        std::string organizedSupportCardUser = {};      // and from whom
        float scrollPosition = 0;
        SupportTab supportType = SupportTab::NONE;
        bool isChangeSupportCard = false;   // the slot being edited holds the borrowed card
        bool isExchangeSupportCard = false; // the deck borrows one already
        std::string customSE = {};
    };

    void SetData(Data data);
    /// The callbacks may still be set. Key, order and scroll position are those of now, to open it like this again.
    Data& GetData();
    Event<const CardListComponent::Data&>& DataObserver() { return _cardListComponent->dataObserver; }
    const std::vector<int>& GetCardIdList() const { return _cardListComponent->GetCardIdList(); }

    void OnOpenAnim() override { _cardListComponent->ReSortIfTargetIdNotZero(); }

    FIELDS(BasePopup, _cardListComponent, _supportCardListComponent, _tab, _tabRoom)

private:
    void SetUpTabs();
    void SetUpSupportList();
    void OnClickTab(int index);

    Ptr<CardListComponent> _cardListComponent;
    Ptr<SupportCardListComponent> _supportCardListComponent;
    Ptr<TabControllerWithSelectionAnimation> _tab;
    Ptr<Node> _tabRoom; // before the number of cards
    Data _data;
};
