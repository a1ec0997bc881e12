/*
 * Keeps the selected cell in the middle of the list. A tap moves the list and selects on arrival,
 * and a snap selects the cell it stopped at; both go through Select, which looks up the id by
 * index and publishes it.
 */
#include "controls/carousel/BannerSelectScroller.h"

#include "controls/carousel/ScrollerSnapController.h"
#include "engine/base/ComponentClass.h"

COMPONENT(BannerSelectScroller)

void BannerSelectScroller::Created()
{
    Scroller().OnCellClicked([this](int index) { JumpToDataIndexByButtonClick(index); });
    Keep(Ptr(Get<ScrollerSnapController>())->onSnapped.Subscribe([this](int index) { Select(index); }));
}

void BannerSelectScroller::Arrange()
{
    // Only a new length centres again; doing so at each layout would pull the list back from where
    // it was scrolled.
    if (Scroller().ViewLength() != _lastScrollerHeight)
        Centre(SelectedIndex());
}

/// With so much room at the ends that the first and the last cell reach the middle.
void BannerSelectScroller::Centre(int index)
{
    ScrollRectView& scroller = Scroller();
    _lastScrollerHeight = scroller.ViewLength();
    // A view of 500 with cells of 101 gives 199.5, cut to 199.
    const float padding = std::trunc((_lastScrollerHeight - scroller.GetCellSize()) / 2);
    scroller.SetPaddingTop(padding);
    scroller.SetPaddingBottom(padding);
    scroller.JumpTo(index);
}

void BannerSelectScroller::JumpToDataIndexByButtonClick(int dataIndex)
{
    if (!Scroller().IsTweening())
        Scroller().JumpToDataIndex(dataIndex, {.alignment = 0.5f,
                                               .seconds = _jumpTweenTime,
                                               .ease = _jumpTweenType,
                                               .onComplete = [this, dataIndex] { Select(dataIndex); }});
}

void BannerSelectScroller::Select(int index)
{
    // A cell reported twice, by a tap and then by the snap, is published once.
    if (index == SelectedIndex() || index < 0 || index >= std::ssize(_idList))
        return;
    Scroller().UpdateSelection(index);
    OnChangeSelectedIdEvent.Publish(_idList[index]);
}
