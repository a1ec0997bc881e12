#pragma once

#include "engine/base/Wait.h"
#include "shell/view/BaseLayoutViewController.h"

class BaseText;
class LoginBonusRewardList;
class LoginBonusRewardUnit;
class MemberMessage;
struct DTOLoginBonus;
struct DTOLoginBonusMessage;
namespace engine
{
class Image;
}

struct LoginBonusUIViewContext
{
    int loginBonusId = 0;
    int day = 0; // that is received today, from 1
};

/// A login bonus: a member greets, today's reward is stamped and then listed.
class LoginBonusBaseViewContent : public BaseLayoutViewController
{
public:
    using Data = LoginBonusUIViewContext;
    MEMBER_ENUM(DisplayMemberType, int, None = 0, Random = 1, Favorite = 2, Day = 3)

    /// What a member says to it; null when none does.
    static const DTOLoginBonusMessage* GetMessageMaster(const DTOLoginBonus& bonus, int day);

    /// Fails for a bonus that the tables lack.
    Task<> SetData(Data context);
    /// Until the player taps or skips. The view stays until CloseView.
    Task<> WaitForPlayer() { return _left.Wait(DestroyToken()); }
    void CloseView() { Close(); }

    void OnClickClose();
    void OnClickSkip() { OnClickClose(); }

    FIELDS(BaseLayoutViewController, _backGroundImage, _logoImage, _bgAnimationRoot, _logoAnimationRoot,
           _termTextObject, _termText, _tapLayer, _memberArea, _memberImage, _memberMessage)

protected:
    /// Shows the rewards, and gives today's if there is one.
    virtual Task<Ptr<LoginBonusRewardUnit>> CreateUnit() = 0;

    void OnCreate() override;
    void Update() override;

    Data _context;

private:
    Task<> SetPicture(std::string name, std::string ending, Ptr<Image> still, Ptr<Node> animationRoot);
    Task<> SetBackGround();
    Task<> SetLogo();
    Task<> SetMember();
    Task<> ShowTodaysReward(CancelToken ct);

    Ptr<Image> _backGroundImage;
    Ptr<Image> _logoImage;
    Ptr<Node> _bgAnimationRoot;
    Ptr<Node> _logoAnimationRoot;
    Ptr<Node> _termTextObject;
    Ptr<BaseText> _termText;
    Ptr<Node> _tapLayer;
    Ptr<Node> _memberArea;
    Ptr<Image> _memberImage;
    Ptr<MemberMessage> _memberMessage;

    const DTOLoginBonus* _dtoLoginBonus = nullptr;
    const DTOLoginBonusMessage* _dtoLoginBonusMessage = nullptr;
    Ptr<LoginBonusRewardUnit> _todayRewardUnit;
    Completion<> _left;
    bool _hasPlayerLeft = false;
};

/// That with a reward for each day.
class LoginBonusViewContent final : public LoginBonusBaseViewContent
{
public:
    static inline const LayoutOf<LoginBonusViewContent> LAYOUT{LayoutUiViewName::LOGIN_BONUS_VIEW};

    FIELDS(LoginBonusBaseViewContent, _rewardList, _onlyOneRewardAreaNode, _onlyOneReward)

private:
    Task<Ptr<LoginBonusRewardUnit>> CreateUnit() override;

    Ptr<LoginBonusRewardList> _rewardList;
    Ptr<Node> _onlyOneRewardAreaNode;
    Ptr<LoginBonusRewardUnit> _onlyOneReward;
};
