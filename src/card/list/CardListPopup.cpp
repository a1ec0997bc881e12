/*
 * Joins the player's own cards and the borrowed ones under tabs and passes taps on to the
 * callbacks in Data. SetData first adapts the deck and the locks to the slot being edited, because
 * the lists are built from them. The support list gets its handlers at once but its content only
 * when its tab is opened. GetData brings the sort key, order and scroll position back from the own
 * list, which changes them while the popup is open.
 */
#include "card/list/CardListPopup.h"

#include "card/detail/CardDetailPopup.h"
#include "card/list/SupportCardListComponent.h"
#include "controls/button/BaseTextButton.h"
#include "controls/tab/TabButtonUnit.h"
#include "controls/tab/TabControllerWithSelectionAnimation.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Message.h"
#include "shell/tooltip/YarboTooltipManager.h"

COMPONENT(CardListPopup)

namespace
{
constexpr int SupportTabIndex = 1;

// Callers may leave callbacks out, and calling an empty std::function would throw. The callback is
// taken as a copy, so it stays alive even if the call replaces _data.
template<class Callback, class... Args>
void Tell(Callback callback, Args... args)
{
    if (callback)
        callback(std::move(args)...);
}
} // namespace

void CardListPopup::SetData(Data data)
{
    _data = std::move(data);
    // A borrowed card in the edited slot is taken out of the deck and is no longer the card to
    // unlock. The exchange clears the field and yields the old id for the erase: with lockCardId
    // 12, the deck {4, 12, 0} becomes {4, 0}.
    if (_data.supportType != SupportTab::NONE && _data.isChangeSupportCard)
        std::erase(_data.organizedCardList, std::exchange(_data.lockCardId, 0));
    // Replacing a card frees its member, so her other cards may be picked. This has to follow the
    // step above, which may have set the id to 0.
    if (_data.lockCardId > 0)
        std::erase(_data.lockMemberIdList, Master<CardMasterAccessor>().Require(_data.lockCardId).memberId);

    SetUpTabs();
    SetUpSupportList();
    _cardListComponent->SetData({
        .eventId = _data.eventId,
        .cardSortType = _data.cardSortType,
        .orderBy = _data.orderBy,
        .lockMemberIdList = _data.lockMemberIdList,
        .lockCardId = _data.lockCardId,
        .organizedCardList = _data.organizedCardList,
        .onClickCard =
            [this](int cardId)
        {
            // The callback runs before the popup closes, and clickCardToClose decides whether it
            // closes at all.
            Tell(_data.onClickCard, cardId);
            if (_data.clickCardToClose)
                Close(true);
        },
        .onLongTapCard = [this](int cardId, std::vector<int> ids) { Tell(_data.onLongTapCard, cardId, ids); },
        .onUnlockCard =
            [this](int cardId)
        {
            Tell(_data.onUnlockCard, cardId);
            Close(true);
        },
        .scrollPosition = _data.scrollPosition,
        .customSE = _data.customSE,
    });
}

CardListPopup::Data& CardListPopup::GetData()
{
    const CardListComponent::Data& list = _cardListComponent->GetData();
    _data.cardSortType = list.cardSortType;
    _data.orderBy = list.orderBy;
    _data.scrollPosition = list.scrollPosition;
    return _data;
}

void CardListPopup::SetUpTabs()
{
    _tab->Initialize(0, [this](int index) { OnClickTab(index); });
    const bool hasTabs = _data.supportType != SupportTab::NONE;
    _tab->GetNode().SetActive(hasTabs);
    _tabRoom->SetActive(hasTabs);
    // Only in a branch battle does the support tab stay visible but disabled, with a tooltip to
    // answer a tap. With NONE the tabs and their room are hidden instead.
    if (_data.supportType != SupportTab::BRANCH_BATTLE)
        return;
    TabButtonUnit& tab = *_tab->GetTab(SupportTabIndex);
    tab.SetEnable(false);
    Keep(tab.GetButton().onClickAtDisabled.Subscribe(
        [] { YarboTooltipManager::Instance()->ShowPopTooltip(Message(Msg::DECK_NO_SUPPORT)).Forget(); }));
}

void CardListPopup::SetUpSupportList()
{
    SupportCardListComponent& list = *_supportCardListComponent;
    list.onClickCard = [this](Row<SupportersModel> supporter)
    {
        Tell(_data.onClickSupportCard, std::move(supporter));
        if (_data.clickCardToClose)
            Close(true);
    };
    list.onUnlockCard = [this] { Tell(_data.onUnlockSupportCard); };
    list.onLongTap = [](Row<SupportersModel> supporter)
    {
        // Read before supporter is moved away, since the order in which call arguments are
        // evaluated is not fixed.
        const int cardId = supporter->support_user_card.cardId;
        CardDetailPopup::ShowCardDetailPopup(cardId, DisplayStatusType::OTHER, {}, std::move(supporter)).Forget();
    };
}

void CardListPopup::OnClickTab(int index)
{
    _cardListComponent->GetNode().SetActive(index != SupportTabIndex);
    _supportCardListComponent->GetNode().SetActive(index == SupportTabIndex);
    if (index != SupportTabIndex)
        return;
    // From now on the borrowed card counts as one of the deck, in both lists.
    std::vector<int>& deck = _cardListComponent->GetData().organizedCardList;
    // The deck is a reference into the own list's data, so the added id stays there but shows only
    // when that list next builds its cells.
    Entries::AddOnce(deck, _data.organizedSupportCard);
    _supportCardListComponent->SetData({deck, _data.organizedSupportCardUser, _data.isExchangeSupportCard}).Forget();
}
