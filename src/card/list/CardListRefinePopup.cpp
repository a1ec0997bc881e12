/*
 * Asks for a choice of rarities, attributes, members and series, with the series ticked in a popup
 * of their own. ShowCardListRefinePopup goes back and forth between the two: a push on the series
 * button closes the first with a request, and after the second it opens again with the updated
 * choice. Between these openings the state lives only in that choice, so whatever SetData shows
 * has to come back through GetAnswer. Leaving the first popup without an answer ends the loop with
 * no result.
 */
#include "card/list/CardListRefinePopup.h"

#include "card/list/OptionGroup.h"
#include "controls/button/BaseTextButton.h"
#include "controls/list/GridView.h"
#include "core/corelib/DateTimeUtil.h"
#include "core/util/GameClock.h"
#include "masterdata/Master.h"
#include "masterdata/tables/CardAttribute.h"
#include "masterdata/tables/CardRarity.h"
#include "masterdata/tables/CardSeries.h"
#include "masterdata/tables/Message.h"

COMPONENT(CardListRefinePopup, OnClickAll, OnClickClear, OnClickMemberSelectReset, OnPushSeriasSelect)

using OptionType = SelectUnitData::Type;

/// The series that are out, to tick.
class CardSeriesSortPopup final : public BasePopup
{
public:
    static inline const LayoutOf<CardSeriesSortPopup> LAYOUT{LayoutPopupName::MEMORY_SERIAS_SORT_POPUP};

    Ptr<GridView> _gridView;
    FIELDS(BasePopup, _gridView)

    void SetData(const std::vector<int>& selected)
    {
        std::vector<SelectUnitData> options;
        // A series is offered if it is marked for display and its release time has come. A
        // selected one that fails this is not listed, so confirming the popup drops it from the
        // choice.
        for (const DTOCardSeries& series : Master<CardSeriesMasterAccessor>().All())
            if (series.display != 0 && DateTimeUtil::StringToDateTime(series.releaseAt) <= GameClock::Now())
                options.push_back({.id = series.id,
                                   .masterId = series.id,
                                   .label = series.name,
                                   .type = OptionType::SERIES,
                                   .isSelect = Entries::Contains(selected, series.id)});
        _gridView->SetItems(std::move(options));
    }

    std::vector<int> GetAnswer() const
    {
        std::vector<int> ids;
        // The grid holds the options after SetData has moved them there, so the ticks are read
        // back from its items.
        for (const SelectUnitData& option : _gridView->ItemList<SelectUnitData>())
            if (option.isSelect)
                ids.push_back(option.masterId);
        return ids;
    }

    void OnPushSwitchAllSelectFlg(bool isSelect)
    {
        for (SelectUnitData& option : _gridView->ItemList<SelectUnitData>())
            option.isSelect = isSelect;
        // The flags are changed in place, so the grid has to be told to draw them again.
        _gridView->RefreshView();
    }
};
COMPONENT(CardSeriesSortPopup, OnPushSwitchAllSelectFlg)

Task<std::optional<CardListRefinePopup::Choice>> CardListRefinePopup::ShowCardListRefinePopup(Choice choice)
{
    while (const auto answer = co_await Ask<CardListRefinePopup>(choice))
    {
        // Taken over even when the answer only asks for the series, so ticks made before that push
        // are there when the popup opens again.
        choice = answer->choice;
        if (!answer->asksForSeries)
            co_return choice;
        // Dismissing the series popup keeps the earlier series, whereas confirming it with nothing
        // ticked empties them.
        if (const auto series = co_await Ask<CardSeriesSortPopup>(choice.param.seriesSelectedList))
            choice.param.seriesSelectedList = *series;
    }
    co_return std::nullopt;
}

void CardListRefinePopup::SetData(const Choice& choice)
{
    const CardRefine& param = choice.param;
    _keepButton->SetData({.label = Message(Msg::COMMON_LABEL_KEEP),
                          .type = OptionType::OTHER,
                          .isSpecified = true,
                          .isSelect = choice.isKeep});

    std::vector<DTOCardRarity> rarities = Master<CardRarityMasterAccessor>().All();
    // Puts the highest id first, so ids 1, 2 and 3 are offered as 3, 2, 1.
    std::ranges::sort(rarities, std::greater(), &DTOCardRarity::id);
    for (const DTOCardRarity& rarity : rarities)
        _rarityRoot->Add(OptionType::RARITY, rarity.id, rarity.name, param.rarityList);
    const auto isFree = [](const auto& row) { return AttributeType(row.attribute) == AttributeType::Free; };
    // The Free attribute gets a button only if at least one card in the master data has it,
    // whether or not the player owns that card.
    const bool offersFree = std::ranges::any_of(Master<CardMasterAccessor>().All(), isFree);
    for (const DTOCardAttribute& attribute : Master<CardAttributeMasterAccessor>().All())
        if (AttributeType(attribute.id) != AttributeType::Free || offersFree)
            _attributeRoot->Add(OptionType::ATTRIBUTE, attribute.id, {}, param.attributeList);
    _memberListRoot->AddCardMembers(param.memberList);

    _seriesSelectedList = param.seriesSelectedList;
    // Remembered from the opening because SelectAll empties the list before it needs to know this.
    _openedWithSeries = !_seriesSelectedList.empty();
    ShowSeriesButton(_openedWithSeries);
}

CardListRefinePopup::Answer CardListRefinePopup::GetAnswer() const
{
    const CardRefine param{_rarityRoot->SelectedIds(), _attributeRoot->SelectedIds(), _memberListRoot->SelectedIds(),
                           _seriesSelectedList};
    return {{param, _keepButton->GetData().isSelect}, _asksForSeries};
}

// Sets the keep button along with the groups. The series are cleared in both cases and filled
// again only when selecting all in a popup that opened with some. They then include series that
// the series popup would not offer, and the button still shows no narrowing.
void CardListRefinePopup::SelectAll(bool isSelect)
{
    _keepButton->SetSelect(isSelect);
    for (const auto& group : {_rarityRoot, _attributeRoot, _memberListRoot})
        group->SelectAll(isSelect);
    _seriesSelectedList.clear();
    if (isSelect && _openedWithSeries)
        for (const DTOCardSeries& series : Master<CardSeriesMasterAccessor>().All())
            _seriesSelectedList.push_back(series.id);
    ShowSeriesButton(false);
}

void CardListRefinePopup::ShowSeriesButton(bool isNarrowed)
{
    using enum YarboConfig::FontColorType;
    _seriesSelectButton->SetText(isNarrowed ? Message(Msg::CARD_SERIES_SELECTED)
                                            : Message(Msg::COMMON_LABEL_SELECT_SERIES));
    _seriesSelectButton->SetTextColor(isNarrowed ? red1 : green1);
}

void CardListRefinePopup::OnClickMemberSelectReset()
{
    // Leaves rarity, attribute, series and the keep button as they are.
    _memberListRoot->SelectAll(false);
}

void CardListRefinePopup::OnPushSeriasSelect()
{
    // Has to be set before Close, as GetAnswer hands it to the loop, which would otherwise take
    // the answer as final.
    _asksForSeries = true;
    Close(true);
}
