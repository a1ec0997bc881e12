/*
 * Two views that take the present setting through SetData and give the pick back through
 * GetAnswer, which keeps the value from SetData until something else is tapped.
 */
#pragma once

#include "shell/view/BaseLayoutViewController.h"

class GridView;

// Two settings of the messenger that no page offers yet.

/// In which order the rooms stand.
class SnsTalkSortViewController final : public BaseLayoutViewController
{
public:
    static inline const LayoutOf<SnsTalkSortViewController> LAYOUT{LayoutUiViewName::SNS_TALK_STORT_VIEW};

    // OnClickSelect casts the tapped index straight to this type, so the numbers must agree with
    // the indices that the buttons pass.
    MEMBER_ENUM(SortType, int, NONE = 0, NEW_TIME = 1, OLD_TIME = 2, UNREAD = 3)

    void SetData(SortType selected);
    SortType GetAnswer() const { return _selected; }

    void OnClickSelect(int index);

    FIELDS(BaseLayoutViewController, _checkMarks)

private:
    std::vector<Ptr<Node>> _checkMarks;
    SortType _selected = SortType::NONE;
};

/// Which theme the talks have.
class SnsSkinListViewController final : public BaseLayoutViewController
{
public:
    static inline const LayoutOf<SnsSkinListViewController> LAYOUT{LayoutUiViewName::SNS_CHANGE_SKIN_VIEW};

    void SetData(int selectThemeId);
    int GetAnswer() const { return _selectThemeId; }

    // The tap on a theme has already stored the answer.
    void OnClickDecide() { Close(); }

    FIELDS(BaseLayoutViewController, _grid, _themeIds)

private:
    Ptr<GridView> _grid;
    // SetData passes these to the grid but does not fill them.
    std::vector<int> _themeIds;
    int _selectThemeId = 0;
};
