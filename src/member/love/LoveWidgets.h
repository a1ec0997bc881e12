#pragma once

#include "engine/base/Animator.h"
#include "member/love/LoveProgress.h"
#include "shell/popup/BasePopup.h"

class BaseButton;
class BaseText;
class BattleListCell;
class ChangeNodeActive;
class MemberMovieArea;
class UnlockCondition;

namespace engine
{
class Image;
}

/// An item's picture and a number.
class ItemNumArea final : public Component
{
public:
    Task<> SetData(int itemId, int itemNum, bool isEvent = false);

    FIELDS(Component, _image, _num)

private:
    Ptr<Image> _image;
    Ptr<BaseText> _num;
};

/// Leads on along a member's route, and says what that costs or what is still to be done for it.
class NextStoryButton final : public Component
{
public:
    using Response = LoveProgress::NextStep;

    std::function<void(const Response&)> OnClickCallBack;

    /// Ends when the pictures of the cost stand there.
    Task<> SetData(int memberId);
    void SetEnable(bool enable);
    void OnClick();

    FIELDS(Component, _button, _iconAnimator, _unlockCondition, _storyNum, _title, _costAreas, _routeStateIcon)

private:
    void SetAllRouteClearedView();
    Task<> ShowCost();

    Ptr<BaseButton> _button;
    Ptr<Animator> _iconAnimator;
    Ptr<UnlockCondition> _unlockCondition;
    Ptr<BaseText> _storyNum;
    Ptr<BaseText> _title;
    std::vector<Ptr<ItemNumArea>> _costAreas;
    Ptr<ChangeNodeActive> _routeStateIcon;
    Response _response;
};

/// The member, saying what fits how far the player has come with him.
class LoveMemberArea final : public Component
{
public:
    /// `storyId` chooses his line; 0 is that before any story.
    Task<> ChangeMember(int memberId, int storyId);

    FIELDS(Component, _movieArea, _entrance)

private:
    Ptr<MemberMovieArea> _movieArea;
    Ptr<Animator> _entrance;
};

/// Announces a battle that a story has opened, and asks whether to go there.
class BattleUnlockedPopup : public BasePopup
{
public:
    static inline const LayoutOf<BattleUnlockedPopup> LAYOUT{LayoutPopupName::BATTLE_UNLOCKED_POPUP};

    Ptr<BaseText> _message;
    Ptr<BattleListCell> _battleCell;
    FIELDS(BasePopup, _message, _battleCell)

    void SetData(int memberId, int battleId);
};
