#pragma once

#include "shell/popup/BasePopup.h"

class BaseTextButton;
class GridView;

/// Puts pictures of the player's cards into the five slots of his profile. However he leaves, they are saved. Its taps
/// follow other rules than those of the profile page (ProfileCardSlots): a slot stays selected, and gaps stay.
class MemberPhotoListSelectPopup final : public BasePopup
{
public:
    static inline const LayoutOf<MemberPhotoListSelectPopup> LAYOUT{
        "common/prefabs/popup/memberphotolistselectpopup_prefab"};

    void SetData();
    Task<> OnClickRefinePopup();
    Task<> OnClickClose() override;

    FIELDS(BasePopup, _slotView, _gridView, _refineButton)

private:
    void SelectProfileCard(int imageId);
    void ShowSlots();
    void ShowCandidates(bool toTop);

    Ptr<GridView> _slotView;
    Ptr<GridView> _gridView;
    Ptr<BaseTextButton> _refineButton;
    std::vector<int> _selectedProfileCardList; // an image id for each slot; 0 is none
    int _currentSelectedIndex = 0;
    std::vector<int> _memberList; // whose pictures are offered; empty for all
    bool _selectAll = true;       // until the refine popup has been open once
};
