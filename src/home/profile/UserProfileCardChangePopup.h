#pragma once

#include "home/profile/ProfileCardSlots.h"
#include "shell/popup/BasePopup.h"

class BaseTextButton;
class CardSUnit;
class GridView;

/// One of the places for a picture on a profile. The template is ui/profile_slot.
class UserProfileCardSelectUnit final : public Component
{
public:
    /// Taps are passed over without it.
    std::function<void()> onClick;

    /// 0 empties it.
    Task<> SetData(int imageId);
    void SetSelected(bool isSelected) { _select->SetActive(isSelected); }
    void OnClick();

    FIELDS(Component, _card, _select, _noImage)

private:
    Ptr<CardSUnit> _card;
    Ptr<Node> _select;
    Ptr<Node> _noImage;
    int _imageId = 0;
};

/// The five slots over all pictures that could stand there. The answer is the arranged ones.
class UserProfileCardChangePopup final : public BasePopup
{
public:
    static inline const LayoutOf<UserProfileCardChangePopup> LAYOUT{LayoutPopupName::PROFILE_CARD_CHANGE_POPUP};

    Task<> SetData(std::vector<int> profileCardImageIds);
    std::vector<int> GetAnswer() const { return _slots.Arranged(); }

    Task<> OnClickFilterButton();
    void OnClickOrder();

    FIELDS(BasePopup, _selectList, _gridView, _filterButton, _btnOrder)

private:
    Task<> ShowSlots();
    void UpdateGridView(bool reload);

    std::vector<Ptr<UserProfileCardSelectUnit>> _selectList;
    Ptr<GridView> _gridView;
    Ptr<BaseTextButton> _filterButton;
    Ptr<BaseTextButton> _btnOrder;

    ProfileCardSlots _slots;
    std::vector<int> _filterMemberIdList; // empty: all
    OrderBy _orderBy = OrderBy::ASC;
};
