#pragma once

#include "controls/list/ListCell.h"
#include "controls/portrait/MemberSUnit.h"

class BaseButton;
class GridView;

struct MemberGridItem
{
    MemberSUnit::Data memberSunit;
    float scale = 1;
    bool isSelectForSelectionGroup = false; // a tap names the group instead of the member
    int groupId = 0;
    std::function<void(int id)> callback;
};

/// A member in a grid: ui/member_cell.
class MemberGridCell final : public ListCell<MemberGridItem>
{
public:
    using Data = MemberGridItem;

    struct ContextData
    {
        std::vector<int> selectedIds;
    };

    void OnClick();

    FIELDS(ListCell, _memberSUnit, _imageButton, _nameText)

private:
    void UpdateContent(const Data& item) override;

    Ptr<MemberSUnit> _memberSUnit;
    Ptr<BaseButton> _imageButton;
    OptionalPtr<BaseText> _nameText;
};

/// Members side by side, to go to one of them or to select some. Stands on a ui/grid of ui/member_cell.
class MemberTopGridViewScroller final : public Component
{
public:
    struct Data
    {
        std::vector<int> selectMemberIds;
        std::vector<int> targetMemberIds;          // in this order; empty: the current members
        std::vector<std::string> relationTextList; // both by position
        std::vector<std::string> bgImageList;
        bool showStoryInfo = true;
        bool showFavorite = true;
        bool gotoMemberPage = true; // false: a tap selects
        bool multiSelect = true;
        std::function<void(const std::vector<int>& memberIds)> callBackMemberSelect;
    };

    void SetData(Data data);
    void ReloadScroll();

    FIELDS(Component, _gridView, _memberUnitScale)

private:
    void OnClickMember(int memberId);
    void Select(int memberId);

    Ptr<GridView> _gridView;
    float _memberUnitScale = 1;
    Data _data;
};
