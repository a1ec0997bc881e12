/*
 * Turns the server's list of lent cards into rows, in steps that feed each other:
 * RefreshUserSupporters fetches the candidates, SortCard orders them into a list of ids, and
 * ReloadCard filters those ids and builds the rows. A change enters at the step it affects, so a
 * new key sorts again while a flipped order only rebuilds the rows. The cells find this component
 * among their parents and pass taps to its callbacks, which have to be set before a tap arrives.
 */
#include "card/list/SupportCardListComponent.h"

#include "api/endpoints/SupportRequests.h"
#include "api/localsave/Entries.h"
#include "card/list/CardListSortPopup.h"
#include "card/list/SortUtil.h"
#include "card/view/CardUnits.h"
#include "controls/button/BaseTextButton.h"
#include "controls/list/ListCell.h"
#include "controls/text/BaseText.h"
#include "engine/base/Format.h"
#include "masterdata/Constant.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Member.h"

COMPONENT(SupportCardListComponent, OnClickSort, OnClickOrder, RefreshUserSupporters)

struct CardUserData
{
    Row<SupportersModel> supportersModel;
    CardSortType sortType = CardSortType::NONE;
    // the deck list has a card with this card id, whoever owns it
    bool isComposition = false;
    bool isRemove = false; // the deck borrows this one
    std::string customSE;
};

/// A lent card and who lends it.
class CardUserUnit final : public ListCell<CardUserData>
{
public:
    Ptr<CardMUnit> _card;
    Ptr<BaseText> _userName;
    Ptr<BaseText> _userLevel;
    Ptr<BaseText> _memberName;
    Ptr<BaseButton> _button;
    FIELDS(ListCell, _card, _userName, _userLevel, _memberName, _button)

    void OnClickCard()
    {
        // A tap on the borrowed card gives it up instead of choosing it. The callback needs no
        // argument, since the deck names a single lender.
        if (GetItem().isRemove)
            Owner().onUnlockCard();
        else
            Owner().onClickCard(GetItem().supportersModel);
    }

    void OnLongTab() { Owner().onLongTap(GetItem().supportersModel); }

protected:
    void UpdateContent(const CardUserData& data) override
    {
        const SupportersModel& supporter = *data.supportersModel;
        const SupportUserCardModel& card = supporter.support_user_card;
        // Null unless the list is sorted by HP, attack or defense; the card then shows its level,
        // with the bottom label.
        const auto shownStatus = SortUtil::ShownStatus(data.sortType);
        _card
            ->SetData(
                {.cardId = card.cardId,
                 .imageId = card.imageId,
                 .isShowBottomLabel = !shownStatus,
                 .bottomText = std::to_string(shownStatus ? SortUtil::StatusOf(supporter).*shownStatus : card.level),
                 .evolve = card.evolve,
                 .isRemove = data.isRemove,
                 .isComposition = data.isComposition},
                DestroyToken())
            .Forget();
        _userName->SetText(AsPlainText(supporter.support_user.nickName));
        _userLevel->SetText(supporter.support_user.level);
        // A favorite that the table lacks leaves the name empty.
        const DTOMember* favorite = Master<MemberMasterAccessor>().Find(supporter.support_user.favoriteMemberId);
        _memberName->SetText(favorite ? favorite->name : "");
        _button->SetCustomSE(data.customSE);
    }

private:
    // A unit has to stand below a SupportCardListComponent in the node tree, as the result is
    // dereferenced at once.
    SupportCardListComponent& Owner() const { return *GetNode().GetInParents<SupportCardListComponent>(); }
};
COMPONENT(CardUserUnit, OnClickCard, OnLongTab)

Task<> SupportCardListComponent::SetData(Data data)
{
    _data = std::move(data);
    UserSupporter& store = Store<UserSupporter>();
    // Comes before the counter is read, so that the count below reflects any reset.
    store.CheckResetTime();
    const int limit = Constant::SUPPORT_MAX_COUNT();
    // The size is cast because it is unsigned: a limit of 5 with 7 used would otherwise wrap to a
    // huge number. As ints this gives -2, which max turns into 0.
    const int left = std::max(0, limit - static_cast<int>(store.userBattleSupportCounter.supportUserIds.size()));
    _supportCount->SetText(left < 1 ? fmt::format("<color=#f94361>{}</color>/{}", left, limit)
                                    : fmt::format("{}/{}", left, limit));
    // Exactly one of the notice and the list is visible.
    _notice->SetActive(left == 0);
    _list->GetNode().SetActive(left > 0);
    ShowButtons();
    if (_supporters.empty())
        co_await RefreshUserSupporters();
}

Task<> SupportCardListComponent::RefreshUserSupporters()
{
    const auto answer = co_await UserSupportRequest().Post({});
    // The component may be gone by the time the answer arrives, so no member is touched before
    // this check. A failed request leaves the earlier candidates in place.
    if (!answer.ok || !Exists())
        co_return;
    _supporters = answer->supporters;
    // Time has passed during the request, so this is checked again before ReloadCard reads the
    // counter.
    Store<UserSupporter>().CheckResetTime();
    SortCard();
}

void SupportCardListComponent::SortCard()
{
    // These pointers lead into _supporters and are used only within this call; what is kept is the
    // list of ids.
    std::vector<const SupportersModel*> candidates;
    for (const auto& supporter : _supporters)
        candidates.push_back(supporter.get());
    // Sorts every candidate, even those whose lender is already used up; ReloadCard leaves them
    // out later.
    _userCardIds = SortUtil::UserCardId(candidates, _cardSortType, _orderBy == OrderBy::DESC);
    ReloadCard();
}

void SupportCardListComponent::ReloadCard()
{
    const UserSupporter& store = Store<UserSupporter>();
    std::vector<CardUserData> rows;
    for (const std::string& userCardId : _userCardIds)
    {
        const Row<SupportersModel> supporter = store.GetById(userCardId);
        // Skips ids that the store does not know, and lenders already in the counter. The ids stay
        // in _userCardIds, so each reload decides afresh.
        if (!supporter ||
            Entries::Contains(store.userBattleSupportCounter.supportUserIds, supporter->support_user.userId))
            continue;
        // The borrowed card is recognized by its lender, not by its card id, which several players
        // may lend.
        const bool isBorrowed = supporter->support_user.userId == _data.organizedSupportCardUser;
        rows.push_back({
            .supportersModel = supporter,
            .sortType = _cardSortType,
            .isComposition = Entries::Contains(_data.organizedCardList, supporter->support_user_card.cardId),
            .isRemove = isBorrowed,
            .customSE = !_data.isExchangeSupportCard ? "se_card"
                        : isBorrowed                 ? "se_close"
                                                     : "",
        });
    }
    _list->SetItems(std::move(rows));
    ShowButtons();
}

void SupportCardListComponent::ShowButtons()
{
    _btnSort->SetText(CardUtil::GetSortMessage(_cardSortType));
    _btnOrder->SetText(CardListSortPopup::OrderName(_orderBy));
}

Task<> SupportCardListComponent::OnClickSort()
{
    using enum CardSortType;
    // GET is not offered: lent cards have no date here and would all tie.
    const auto key =
        co_await CardListSortPopup::ShowCardSortPopup(_cardSortType, {RARITY, LEVEL, HP, ATTACK, DEFENSE, RANK});
    // A cancel keeps the current key, and the component may have gone while the popup was open.
    if (!key || !Exists())
        co_return;
    _cardSortType = *key;
    SortCard();
}

void SupportCardListComponent::OnClickOrder()
{
    _orderBy = CardListSortPopup::Reversed(_orderBy);
    // Reversing gives the same result as sorting again, because SortUtil makes its ascending order
    // by reversing the descending one, ties included.
    std::ranges::reverse(_userCardIds);
    ReloadCard();
}
