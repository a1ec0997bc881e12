#pragma once

#include "gacha/rules/GachaRules.h"
#include "shell/popup/BasePopup.h"

class BaseText;
class BaseTextButton;
class GridView;

/// The featured cards of a gacha; of a selection gacha those of one group.
class GachaCardIntroducePopup final : public BasePopup
{
public:
    static inline const LayoutOf<GachaCardIntroducePopup> LAYOUT{LayoutPopupName::GACHA_CARD_INTRODUCE_POPUP};

    void SetData(int gachaId, int groupId);

    FIELDS(BasePopup, _gridView)

private:
    Ptr<GridView> _gridView;
};

/// The cards of which a choice ticket gives one. A tap leads to the confirmation.
class ChoiceGachaPopup final : public BasePopup
{
public:
    static inline const LayoutOf<ChoiceGachaPopup> LAYOUT{LayoutPopupName::CHOICE_GACHA_POPOP};

    void SetData(const GachaDetail& detail);
    void OnClickSort();

    FIELDS(BasePopup, _gridView, _choiceGachaName, _btnOrder)

private:
    Ptr<GridView> _gridView;
    Ptr<BaseText> _choiceGachaName;
    Ptr<BaseTextButton> _btnOrder;
    bool _isNewestFirst = false;
};
