/*
 * Shows a toggle for every sort key that the opener allows and remembers the key of the one last
 * switched on, which GetAnswer returns.
 */
#include "card/list/CardListSortPopup.h"

#include "api/localsave/Entries.h"
#include "api/userdata/CardUtil.h"
#include "controls/button/ToggleUnits.h"
#include "controls/text/BaseText.h"
#include "engine/view/ui/Toggle.h"
#include "masterdata/tables/Message.h"

COMPONENT(CardListSortPopup)

Task<std::optional<CardSortType>> CardListSortPopup::ShowCardSortPopup(CardSortType type,
                                                                       std::vector<CardSortType> showList)
{
    return Ask<CardListSortPopup>(type, std::move(showList));
}

std::string CardListSortPopup::OrderName(OrderBy order)
{
    return order == OrderBy::ASC ? Message(Msg::COMMON_LABEL_ASCENDING) : Message(Msg::COMMON_LABEL_DESCENDING);
}

void CardListSortPopup::SetData(CardSortType selectType, const std::vector<CardSortType>& showList)
{
    // Starts from the opener's key, so an answer without any tap is that key, even when showList
    // hides its toggle.
    _selectType = selectType;
    std::vector<ToggleSortUnitComponent*> units;
    GetNode().CollectInChildren(units);
    for (ToggleSortUnitComponent* unit : units)
    {
        const CardSortType key = unit->sortType;
        unit->GetNode().SetActive(showList.empty() || Entries::Contains(showList, key));
        unit->GetNode().GetInChildren<BaseText>()->SetText(CardUtil::GetSortMessage(key));
        // Set before the subscription below, so that this first state does not come back through
        // the unit's new handler.
        unit->toggle->SetOn(key == selectType);
        // A toggle that goes off is ignored; otherwise it could overwrite the key of the one that
        // went on.
        Keep(unit->toggle->onChange.Subscribe(
            [this, key](bool isOn)
            {
                if (isOn)
                    _selectType = key;
            }));
    }
}
