#pragma once

#include "controls/tab/TabButtonUnit.h"
#include "engine/view/asset/AssetSource.h"

/// Makes a row of tabs below its node, of which one is on.
class TabController final : public Component
{
public:
    struct InitData
    {
        int tabCount = 0;
        int initIndex = 0;
        bool isSetTabName = true;
        std::vector<std::string> tabTextList; // a tab without one shows its number
        std::function<void(int index)> onClickTab;
    };

    /// Tabs that were made before give way.
    void Initialize(InitData initData);
    /// An index outside the row turns all off.
    void SetSelected(int index);
    /// -1 when none is.
    int GetIndexOfTabOn() const;
    // Null outside the row.
    TabButtonUnit* GetTabButtonUnit(int index) const;
    BadgeUnit* GetTabBadgeUnit(int index) const;

    FIELDS(Component, _tabButtonUnitLeft, _tabButtonUnitMiddle, _tabButtonUnitRight)

private:
    const Layout& TemplateOf(int index) const;
    std::string NameOf(int index) const;
    void OnClickTab(int index);

    // An end without a template of its own looks like the middle.
    std::shared_ptr<const Layout> _tabButtonUnitLeft;
    std::shared_ptr<const Layout> _tabButtonUnitMiddle;
    std::shared_ptr<const Layout> _tabButtonUnitRight;
    std::vector<Ptr<TabButtonUnit>> _tabButtonList;
    InitData _initData;
};
