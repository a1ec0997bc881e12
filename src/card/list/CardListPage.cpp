/*
 * Puts the shared card list on a page of its own. OnCreate passes the sort key and order of the
 * scene context to the component, along with the callbacks that lead to a card's details. Both
 * callbacks hand over the id list as well as the card. When the player returns, the component is
 * asked to catch up with changes made elsewhere.
 */
#include "card/detail/CardDetailPopup.h"
#include "card/list/CardListComponent.h"
#include "shell/contexts/CardContexts.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"

using CardListPageScheduler = PageScheduler<CardListSceneContext, LayoutSceneName::CARD_LIST>;
PAGE(CardListPageScheduler)

/// All of the player's cards. A tap opens one, a long tap shows it over the list.
class CardListLayoutSceneController : public BaseLayoutSceneController
{
public:
    Ptr<CardListComponent> _cardListComponent;
    FIELDS(BaseLayoutSceneController, _cardListComponent)

    void ReactiveBySceneBack() override
    {
        BaseLayoutSceneController::ReactiveBySceneBack();
        // Does nothing if no card or accessory has changed in the meantime, so merely looking at a
        // card costs no rebuild.
        _cardListComponent->ReSortIfTargetIdNotZero();
    }

protected:
    Task<> OnCreate() override
    {
        const auto& context = GetSceneContext<CardListSceneContext>();
        // No deck or locks are given, so no cell is marked as part of a deck or locked.
        _cardListComponent->SetData({.cardSortType = context.cardSortType,
                                     .orderBy = context.orderBy,
                                     .onClickCard = [this](int cardId) { OnClickCard(cardId); },
                                     .onLongTapCard = OnLongTapCard});
        co_return;
    }

private:
    void OnClickCard(int cardId)
    {
        // The ids are fetched at the tap, after any sorting or refining done since the page was
        // created.
        OpenPage(CardDetailSceneContext{.masterCardId = cardId, .cardIdList = _cardListComponent->GetCardIdList()},
                 {.add = true});
    }

    static void OnLongTapCard(int cardId, std::vector<int> cardIdList)
    {
        CardDetailPopup::ShowCardDetailPopup(cardId, DisplayStatusType::USER, std::move(cardIdList)).Forget();
    }
};
COMPONENT(CardListLayoutSceneController)
