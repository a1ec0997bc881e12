#pragma once

#include "engine/base/Component.h"

class FocusOnScrollView;

/// The current members in a row, with the one in the middle in focus. A tap on him leads to his love page.
class MemberSelectScroller final : public Component
{
public:
    /// A member id of 0 keeps the focus. The callback hears of every new member in focus, also of the first.
    void UpdateData(int memberId, std::function<void(int memberId)> onSelectChanged);
    /// A step of -1 or 1; at the ends it goes round.
    void OnClickArrowBtn(int index);
    /// 0 for one who is not there.
    int GetMemberIndex(int memberId) const;

    /// The chapter that the player has come to with him; empty before his first route.
    static std::string StoryNumberOf(int memberId);

    FIELDS(Component, _scrollView, _leftArrow, _leftArrowAddImg, _rightArrow, _rightArrowAddImg)

private:
    void ShowArrows(int index);

    Ptr<FocusOnScrollView> _scrollView;
    Ptr<Node> _leftArrow;
    Ptr<Node> _leftArrowAddImg;
    Ptr<Node> _rightArrow;
    Ptr<Node> _rightArrowAddImg;
    std::vector<int> _memberIds;
    int _currentMemberId = 0;
};
