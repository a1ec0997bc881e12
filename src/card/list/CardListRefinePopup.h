#pragma once

#include "card/list/CardRefine.h"
#include "shell/popup/BasePopup.h"

class BaseTextButton;
class OptionGroup;
class SelectUnitComponent;

/// Narrows a list of cards by rarity, attribute, member and series. It changes nothing itself: the opener saves.
class CardListRefinePopup final : public BasePopup
{
public:
    static inline const LayoutOf<CardListRefinePopup> LAYOUT{LayoutPopupName::CARD_LIST_REFINE_POPUP};

    struct Choice
    {
        CardRefine param;
        bool isKeep = false; // the next list begins with it
    };

    /// Goes to the series picker and back as often as the player likes. None when he cancels.
    static Task<std::optional<Choice>> ShowCardListRefinePopup(Choice choice);

    struct Answer
    {
        Choice choice;
        bool asksForSeries = false;
    };
    void SetData(const Choice& choice);
    Answer GetAnswer() const;

    void OnClickAll() { SelectAll(true); }
    void OnClickClear() { SelectAll(false); }
    void OnClickMemberSelectReset();
    void OnPushSeriasSelect();

    FIELDS(BasePopup, _keepButton, _seriesSelectButton, _rarityRoot, _attributeRoot, _memberListRoot)

private:
    void SelectAll(bool isSelect);
    void ShowSeriesButton(bool isNarrowed);

    Ptr<SelectUnitComponent> _keepButton;
    Ptr<BaseTextButton> _seriesSelectButton;
    Ptr<OptionGroup> _rarityRoot;
    Ptr<OptionGroup> _attributeRoot;
    Ptr<OptionGroup> _memberListRoot;
    std::vector<int> _seriesSelectedList;
    bool _openedWithSeries = false;
    bool _asksForSeries = false;
};
