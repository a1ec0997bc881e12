/*
 * Adds a moving highlight to a tab controller and keeps its own selected index, by which it tells
 * a real change from a repeated one. Clicks arrive from the controller in Select, which slides the
 * highlight and then calls the owner. AdjustSelectImage does all placing, either at once or with
 * two tweens side by side.
 */
#include "controls/tab/TabControllerWithSelectionAnimation.h"

#include "engine/base/ComponentClass.h"

COMPONENT(TabControllerWithSelectionAnimation)

void TabControllerWithSelectionAnimation::Initialize(int initIndex, std::function<void(int)> onClickTabCallback,
                                                     std::vector<std::string> tabNames)
{
    _selectedIndex = initIndex;
    _onClickTabCallback = std::move(onClickTabCallback);
    if (!tabNames.empty())
        _tabNameList = std::move(tabNames);
    // The names also set the number of tabs; an empty list gives no tabs and hides the highlight.
    _tabController->Initialize({.tabCount = static_cast<int>(_tabNameList.size()),
                                .initIndex = initIndex,
                                .tabTextList = _tabNameList,
                                .onClickTab = [this](int index) { Select(index, false); }});
    AdjustSelectImage(true);
}

void TabControllerWithSelectionAnimation::Select(int index, bool immediate)
{
    _tabController->SetSelected(index);
    // Stores the new index and compares the old one in one step; a click on the selected tab ends
    // here, without a callback.
    if (std::exchange(_selectedIndex, index) == index)
        return;
    AdjustSelectImage(immediate);
    if (const auto callback = _onClickTabCallback) // which may make the row anew
        callback(index);
}

void TabControllerWithSelectionAnimation::SetTabStatus(int selIndex)
{
    if (std::exchange(_selectedIndex, selIndex) == selIndex)
        return;
    _tabController->SetSelected(selIndex);
    AdjustSelectImage(true);
}

/// The tabs have their places only once the row is active, and others when its size changes.
void TabControllerWithSelectionAnimation::Arrange()
{
    // A running slide is left to finish, as placing the highlight now would cut it short.
    if (!_sequence.IsActive())
        AdjustSelectImage(true);
}

void TabControllerWithSelectionAnimation::AdjustSelectImage(bool immediate)
{
    // Both old tweens must stop first, or they would go on moving the image against the new
    // placement.
    _sequence.Kill();
    _sizeSequence.Kill();
    const TabButtonUnit* tab = GetTab(_selectedIndex);
    Node& image = *_selectedImage;
    image.SetActive(tab != nullptr);
    if (!tab)
        return;

    // The row is arranged before size and place are read, so that they are current.
    _tabController->GetNode().ArrangeNow();
    const Vec2 size = tab->GetNode().Size();
    const Vec2 place = tab->GetNode().LocalPosition();
    if (immediate)
    {
        image.SetSize(size);
        image.SetLocalPosition(place);
        return;
    }
    // For a tab of 200 by 60 and 0.5 seconds, the highlight shrinks to 60 by 60 in 0.25 and widens
    // again in 0.25, while the slide takes the full 0.5.
    _sizeSequence = Sequence()
                        .Then(Tween::Size(image, {size.y, size.y}, _animationTime / 2))
                        .Then(Tween::Size(image, size, _animationTime / 2))
                        .SetTime(TimeKind::Real);
    _sequence = Tween::LocalPosition(image, place, _animationTime).SetTime(TimeKind::Real);
}
