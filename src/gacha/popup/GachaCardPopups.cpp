/*
 * Fills two card lists: the featured cards of a gacha, and the cards a choice gacha lets the
 * player pick from. In the second, each cell carries its own copy of the draw with its reward id
 * filled in, so a tap opens the confirmation without asking the popup which card was chosen. That
 * list is built oldest first, and the sort button turns the same items round instead of sorting
 * again.
 */
#include "gacha/popup/GachaCardPopups.h"

#include "api/userdata/UserCard.h"
#include "card/view/CardCells.h"
#include "controls/button/BaseTextButton.h"
#include "controls/icon/IconDoors.h"
#include "controls/list/GridView.h"
#include "gacha/draw/GachaDrawPopup.h"
#include "gacha/rules/GachaOdds.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"

namespace
{
void ShowCardDetail(int cardId)
{
    IconDoors::cardDetail(cardId, DisplayStatusType::MAX_STATUS).Forget();
}

CardMCellData ChoiceOf(GachaDetail detail, const DTOGachaOddsReward& reward)
{
    using Hold = CardMCellData::CardHoldType;
    const int cardId = GachaOdds::MasterIdOf(reward);
    // Written into the parameter's copy, which the lambda below captures by value; so the cells
    // stay independent of each other and of the caller's detail.
    detail.selectedOddRewardId = reward.id;
    return {.cardId = cardId,
            .imageId = CardUtil::GetFirstImageId(cardId),
            .isBottomLabelObj = false,
            .isShowExceed = false,
            .cardHoldType = Store<UserCard>().GetCardByCardId(cardId) ? Hold::HOLD : Hold::NOT_HOLD,
            .onClick = [detail](int)
            { GachaDrawPopup::ShowGachaDrawPopup(detail, GachaDraw::ConfirmGachaDraw).Forget(); },
            .onLongTap = ShowCardDetail};
}
} // namespace

COMPONENT(GachaCardIntroducePopup)

void GachaCardIntroducePopup::SetData(int gachaId, int groupId)
{
    std::vector<CardSCellData> cards;
    for (const int cardId : GachaOdds::PickupCardIds(gachaId, groupId))
        cards.push_back(
            {.cardId = cardId, .imageId = CardUtil::GetFirstImageId(cardId), .onClickCardId = ShowCardDetail});
    _gridView->SetItems(std::move(cards));
}

COMPONENT(ChoiceGachaPopup, OnClickSort)

void ChoiceGachaPopup::SetData(const GachaDetail& detail)
{
    _choiceGachaName->SetText(detail.name);

    auto rewards = Master<GachaOddsRewardMasterAccessor>().All(detail.bundleId);
    // Earlier releases come first, equal dates go by ascOrder, and full ties keep their order:
    // May/2, April/5, May/1 becomes April/5, May/1, May/2.
    std::ranges::stable_sort(rewards, {},
                             [](const DTOGachaOddsReward& reward)
                             {
                                 const DTOCard& card =
                                     Master<CardMasterAccessor>().Require(GachaOdds::MasterIdOf(reward));
                                 return std::pair(card.releaseAt, reward.ascOrder);
                             });
    std::vector<CardMCellData> cards;
    for (const DTOGachaOddsReward& reward : rewards)
        cards.push_back(ChoiceOf(detail, reward));
    _gridView->SetItems(std::move(cards));
}

void ChoiceGachaPopup::OnClickSort()
{
    // Reversing is enough because SetData leaves the oldest first, matching the initial false. It
    // turns equal dates round as well. The items change in place, so the view has to be refreshed
    // afterwards.
    _isNewestFirst = !_isNewestFirst;
    _btnOrder->SetText(Message(_isNewestFirst ? Msg::COMMON_LABEL_NEWEST_FIRST : Msg::COMMON_LABEL_OLDEST_FIRST));
    std::ranges::reverse(_gridView->ItemList<CardMCellData>());
    _gridView->RefreshView();
}
