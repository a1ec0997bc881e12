#pragma once

#include "controls/list/ScrollRectView.h"

/// Beside a ScrollRectView and a ScrollerSnapController: the cell in the middle is the selected one, and a tap on
/// another brings that there.
class BannerSelectScroller final : public Component
{
public:
    Event<int> OnChangeSelectedIdEvent;

    /// The items have an `id`, and are shown by a ListCell of their type.
    template<class Item>
    void SetData(std::vector<Item> setDataList, int initialIndex = 0)
    {
        _idList.clear();
        for (const Item& item : setDataList)
            _idList.push_back(item.id);
        Scroller().SetItems(std::move(setDataList));
        Centre(initialIndex);
    }
    int SelectedIndex() const { return Scroller().GetContext().selectedIndex; }
    /// Nothing while the list is on its way to a cell.
    void JumpToDataIndexByButtonClick(int dataIndex);

    FIELDS(Component, _jumpTweenType, _jumpTweenTime, OnChangeSelectedIdEvent)

protected:
    void Created() override;
    bool ArrangesChildren() const override { return true; }
    void Arrange() override;

private:
    ScrollRectView& Scroller() const { return *Ptr(Get<ScrollRectView>()); }
    void Centre(int index);
    void Select(int index);

    Ease _jumpTweenType = Ease::OutQuad;
    float _jumpTweenTime = 0.01f;
    std::vector<int> _idList;
    float _lastScrollerHeight = 0;
};
