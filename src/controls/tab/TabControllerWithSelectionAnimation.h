#pragma once

#include "controls/tab/TabController.h"

/// A row of tabs with a highlight that slides under the selected one: ui/tab_bar.
class TabControllerWithSelectionAnimation final : public Component
{
public:
    /// The callback hears of every change, and not of the first tab. Without names, those of the layout count.
    void Initialize(int initIndex, std::function<void(int index)> onClickTabCallback,
                    std::vector<std::string> tabNames = {});
    /// For the next Initialize.
    void SetTabNameList(std::vector<std::string> names) { _tabNameList = std::move(names); }

    int SelectedIndex() const { return _selectedIndex; }
    // Null outside the row.
    TabButtonUnit* GetTab(int index) const { return _tabController->GetTabButtonUnit(index); }
    BadgeUnit* GetTabBadge(int index) const { return _tabController->GetTabBadgeUnit(index); }

    /// As a tap would, but the highlight is there at once.
    void SelectTab(int index) { Select(index, true); }
    /// The same without the callback.
    void SetTabStatus(int selIndex);
    void AdjustSelectImage(bool immediate = false);

    FIELDS(Component, _tabController, _tabNameList, _animationTime, _selectedImage)

protected:
    bool ArrangesChildren() const override { return true; }
    void Arrange() override;

private:
    void Select(int index, bool immediate);

    Ptr<TabController> _tabController;
    std::vector<std::string> _tabNameList;
    float _animationTime = 0.5f;
    Ptr<Node> _selectedImage;

    std::function<void(int)> _onClickTabCallback;
    int _selectedIndex = 0;
    Tween _sequence;
    Tween _sizeSequence;
};
