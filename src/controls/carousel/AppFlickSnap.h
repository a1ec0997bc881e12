#pragma once

#include "controls/list/RecyclingList.h"

/// Lets a list rest on whole pages only: a flick, or a notch of the wheel, turns one page.
class AppFlickSnap final : public Component
{
public:
    /// `byFlick`: told when the finger lets go. A jump is told when it has arrived.
    std::function<void(int index, bool byFlick)> onIndexChanged;

    /// For a list that has new pages: ends whatever moves it.
    void Reset();
    /// Shown, or being moved to.
    int CurrentIndex() const { return _currentIndex; }
    /// No finger holds the list, and it is not on its way to a page.
    bool CanJump() const { return !_scroller->GetScrollArea().IsDragged() && !_scroller->IsTweening(); }
    /// Nothing unless it can. `direction` as in RecyclingList::Jump.
    void JumpToDataIndex(int index, Ease tweenType = Ease::Linear, double tweenTime = 0, int direction = 0);

    FIELDS(Component, _scroller, _snapTweenType, _snapTweenTime, _dragDistance)

protected:
    void Created() override;
    void Enabled() override;

private:
    void OnEndDrag(const PointerEvent& event);
    void Turn(int pages);
    void MoveTo(int index, RecyclingList::Jump jump);
    void Rest();

    Ptr<RecyclingList> _scroller;
    Ease _snapTweenType = Ease::OutCubic;
    float _snapTweenTime = 0.25f;
    float _dragDistance = 50; // a shorter flick falls back
    int _currentIndex = 0;
};
