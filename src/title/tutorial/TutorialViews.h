#pragma once

#include "core/util/YarboLayoutPathConfig.h"
#include "shell/view/BaseLayoutViewController.h"

class CardSUnit;
class FocusOnScrollView;
namespace engine
{
class Image;
}

/// The released members in a row, to make one the favourite. Before the tutorial is complete there is no other way out.
class TutorialMemberSelectViewController final : public BaseLayoutViewController
{
public:
    static inline const LayoutOf<TutorialMemberSelectViewController> LAYOUT{
        YarboLayoutPathConfig::LayoutUiViewName::TUTORIAL_MEMBER_SELECT_VIEW};

    Ptr<FocusOnScrollView> _focusOnScroll;
    Ptr<Image> _nameImage;
    Ptr<Image> _nameBaseImage;
    Ptr<Node> _closeButton;
    Ptr<Node> _cautionMessage;
    FIELDS(BaseLayoutViewController, _focusOnScroll, _nameImage, _nameBaseImage, _closeButton, _cautionMessage)

    Task<> SetData(int currentMemberId);

    void OnClickClose();
    void OnClickArrowLeft();
    void OnClickArrowRight();
    Task<> OnClickDecide();

private:
    Task<> OnSelectionChanged(int index);

    std::vector<int> _memberIds;
};

/// The player's first cards. A tap closes it once they have all come in.
class TutorialCardListViewController final : public BaseLayoutViewController
{
public:
    static inline const LayoutOf<TutorialCardListViewController> LAYOUT{
        YarboLayoutPathConfig::LayoutUiViewName::TUTORIAL_CARD_LIST_VIEW};

    std::vector<Ptr<CardSUnit>> _cardUnitList;
    FIELDS(BaseLayoutViewController, _cardUnitList)

    Task<> SetData();

    void OnAnimationEnd() { _isAnimationEnd = true; }
    void OnClickTouchMask();

private:
    bool _isAnimationEnd = false;
};
