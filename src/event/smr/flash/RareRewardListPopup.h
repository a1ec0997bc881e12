/*
 * Declares the popup of rare rewards, which is opened through its static method with an event and
 * a member. The data arrives in SetData, and from then on the arrows and tabs work on the stored
 * member list.
 */
#pragma once

#include "shell/popup/BasePopup.h"

class GridView;
class LRArrowMovementButtonController;
class TabControllerWithSelectionAnimation;

/// The rare rewards that are still to be had from each member of the running term.
class EventSmrFlashBattleRareRewardListPopup : public BasePopup
{
public:
    static inline const LayoutOf<EventSmrFlashBattleRareRewardListPopup> LAYOUT{
        LayoutPopupName::EVENT_SMR_FLASH_BATTLE_RARE_REWARD_LIST_POPUP};

    struct Data
    {
        int eventId = 0;
        int memberId = 0; // whose tab comes first
    };

    Ptr<Node> _root;
    Ptr<Node> _noTerm;
    Ptr<Node> _header;
    Ptr<GridView> _gridView;
    Ptr<TabControllerWithSelectionAnimation> _tabController;
    Ptr<LRArrowMovementButtonController> _arrowButtonController;
    FIELDS(BasePopup, _root, _noTerm, _header, _gridView, _tabController, _arrowButtonController)

    static Task<> ShowFlashBattleRareRewardListPopup(Data data);

    void SetData(const Data& data);
    void OnClickArrowLeft() { SetSelectedTab(_currentIndex - 1); }
    void OnClickArrowRight() { SetSelectedTab(_currentIndex + 1); }

private:
    void SetSelectedTab(int index);
    void RefreshList(int index);

    int _eventId = 0;
    // One entry per tab, in the same order; empty when no term runs.
    std::vector<int> _memberIds;
    // Written by RefreshList alone, so it names the list on screen; the arrows step from it.
    int _currentIndex = 0;
};
