/*
 * Runs two choice screens and keeps the pick for GetAnswer. A tap in the sort screen stores the
 * pick and closes it, while a tap in the theme list just moves the frame. The grid's context
 * carries the chosen theme to the cells.
 */
#include "story/talk/SnsSettingViews.h"

#include "controls/list/GridView.h"
#include "controls/list/ListCell.h"
#include "controls/sprites/SpriteLoader.h"
#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Image.h"

COMPONENT(SnsTalkSortViewController, OnClickSelect)
COMPONENT(SnsSkinListViewController, OnClickDecide)

void SnsTalkSortViewController::SetData(SortType selected)
{
    _selected = selected;
    // Mark 0 belongs to NEW_TIME (1), so NONE leaves them unchecked.
    for (int i = 0; i < std::ssize(_checkMarks); ++i)
        _checkMarks[i]->SetActive(static_cast<SortType>(i + 1) == selected);
}

void SnsTalkSortViewController::OnClickSelect(int index)
{
    SetData(static_cast<SortType>(index));
    Close();
}

class SnsSkinListUnitComponent final : public ListCell<int>
{
public:
    Ptr<Image> _skinIcon;
    Ptr<Node> _chosenFrame;
    FIELDS(ListCell, _skinIcon, _chosenFrame)

protected:
    void UpdateContent(const int& themeId) override
    {
        SpriteLoader::sns.LoadTalkThemeIcon(themeId, _skinIcon).Forget();
        _chosenFrame->SetActive(themeId == GetContext().selectedId);
    }
};
COMPONENT(SnsSkinListUnitComponent)

void SnsSkinListViewController::SetData(int selectThemeId)
{
    _selectThemeId = _grid->GetContext().selectedId = selectThemeId;
    _grid->OnItemClicked<int>(
        [this](int themeId)
        {
            // The cells compare themselves with the context, so it must change before RefreshView,
            // and together with the answer.
            _selectThemeId = _grid->GetContext().selectedId = themeId;
            _grid->RefreshView();
        });
    _grid->SetItems(_themeIds);
}
