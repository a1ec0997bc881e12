/*
 * Builds the row by instantiating one template per tab and giving each its position as id. A click
 * comes back with that id, switches the row first and then tells the owner, so the callback
 * already sees the new state. Which tab is on is not stored here but asked of the tabs.
 */
#include "controls/tab/TabController.h"

#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"

COMPONENT(TabController)

void TabController::Initialize(InitData initData)
{
    _initData = std::move(initData);
    // The list is emptied before the old tabs are destroyed, so it never holds one of them.
    for (const auto& tab : std::exchange(_tabButtonList, {}))
    {
        tab->GetNode().SetActive(false);
        tab->GetNode().Destroy();
    }
    for (int i = 0; i < _initData.tabCount; ++i)
    {
        Node& node = TemplateOf(i).Instantiate(GetNode());
        node.name += std::to_string(i);
        const Ptr<TabButtonUnit> tab = node.Get<TabButtonUnit>();
        tab->Initialize(i, NameOf(i), [this](int index) { OnClickTab(index); });
        _tabButtonList.push_back(tab);
    }
    SetSelected(_initData.initIndex);
}

const Layout& TabController::TemplateOf(int index) const
{
    // Of three tabs, 0 takes the left template, 1 the middle and 2 the right. A single tab counts
    // as the left end.
    const auto& end = index == 0 ? _tabButtonUnitLeft : _tabButtonUnitRight;
    const bool isEnd = index == 0 || index == _initData.tabCount - 1;
    const auto& chosen = isEnd && end ? end : _tabButtonUnitMiddle;
    if (!chosen)
        throw std::logic_error(GetNode().Path() + " has no template for its tabs");
    return *chosen;
}

std::string TabController::NameOf(int index) const
{
    if (!_initData.isSetTabName)
        return {};
    // With two texts and three tabs, the last one shows "3".
    return index < std::ssize(_initData.tabTextList) ? _initData.tabTextList[index] : std::to_string(index + 1);
}

void TabController::OnClickTab(int index)
{
    SetSelected(index);
    // The copy keeps the function alive while it runs, since Initialize replaces _initData.
    if (const auto onClickTab = _initData.onClickTab) // which may make the row anew
        onClickTab(index);
}

void TabController::SetSelected(int index)
{
    for (const auto& tab : _tabButtonList)
        tab->SetOnOff(tab->GetId() == index);
}

int TabController::GetIndexOfTabOn() const
{
    const auto on = std::ranges::find_if(_tabButtonList, [](const auto& tab) { return tab->IsOn(); });
    return on == _tabButtonList.end() ? -1 : (*on)->GetId();
}

TabButtonUnit* TabController::GetTabButtonUnit(int index) const
{
    return index >= 0 && index < std::ssize(_tabButtonList) ? _tabButtonList[index].Get() : nullptr;
}

BadgeUnit* TabController::GetTabBadgeUnit(int index) const
{
    const TabButtonUnit* tab = GetTabButtonUnit(index);
    return tab ? tab->Badge() : nullptr;
}
