#pragma once

#include "engine/base/Node.h"
#include "engine/base/Task.h"

class AnimationController;
class BaseButton;
class BaseText;
namespace engine
{
class Image;
}

/// On the top page, once play is over: the proposal that tells the result, the title that was won, and the way to a
/// winner's prize.
class EventKrsProposal : public Component
{
public:
    /// It is unlocked only when the page's tips have been read.
    Task<> Show(int eventId, int memberId, int tipsCategoryId);
    Task<> OnClickPropose();
    void OnClickDeliveryInput();

    FIELDS(Component, _proposeBtn, _proposeComingSoon, _proposeKeyOpen, _proposeAnimationLine, _proposeDisableObject,
           _proposeClose, _unlockProposeText, _questCloseObject, _delivery, _deliveryInputPeriod, _resultKrsObject,
           _txtBoyFriend)

private:
    Task<> UpdateProposeStatus(int tipsCategoryId);
    Task<> Unlock(int tipsCategoryId);
    Task<> UpdateResultBoyfriend();
    Task<> UpdateEmblem();

    Ptr<BaseButton> _proposeBtn;
    Ptr<Node> _proposeComingSoon;
    Ptr<AnimationController> _proposeKeyOpen;
    Ptr<Node> _proposeAnimationLine;
    Ptr<Node> _proposeDisableObject;
    Ptr<Node> _proposeClose;
    Ptr<BaseText> _unlockProposeText;
    Ptr<Node> _questCloseObject;
    Ptr<Node> _delivery;
    Ptr<BaseText> _deliveryInputPeriod;
    Ptr<Node> _resultKrsObject;
    Ptr<Image> _txtBoyFriend;

    int _eventId = 0;
    int _memberId = 0;
};
