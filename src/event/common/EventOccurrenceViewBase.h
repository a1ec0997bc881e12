#pragma once

#include "core/corelib/DateTime.h"
#include "shell/view/BaseLayoutViewController.h"

class AnimationController;
class BaseButton;
class BaseText;
class ResultMemberMovieUnit;

/// A member steps in with something to say. A tap hurries his entrance and his exit.
///
/// The front animation has the states "in" and "out", and tells "front_in_end" and "front_out_start".
class MemberEntranceView : public BaseLayoutViewController
{
public:
    struct Context
    {
        int memberId = 0;
        std::string costume;
        std::string message;
        int voice = 0; // 0: none
        std::function<void()> onShow;
    };

    void OnClickSkip();

    FIELDS(BaseLayoutViewController, _mainCanvasGroup, _backCanvasGroup, _movieUnit, _frontAnimationController,
           _uiCanvasGroup, _skipButton, _messageText, _entranceSe)

protected:
    void Prepare(Context context);
    void OnCreate() override { Show().Forget(); }
    virtual void OnInAnimationEnd() {}
    void PlayOut();

    Ptr<CanvasGroup> _uiCanvasGroup; // comes after the entrance
    Ptr<Node> _skipButton;
    std::string _entranceSe;

private:
    Task<> Show();
    Task<> EndEntrance();
    void FadeOut();

    Ptr<CanvasGroup> _mainCanvasGroup;
    Ptr<CanvasGroup> _backCanvasGroup;
    Ptr<ResultMemberMovieUnit> _movieUnit;
    Ptr<AnimationController> _frontAnimationController;
    Ptr<BaseText> _messageText;

    Context _context;
    bool _isInAnimationEnd = false;
    bool _isOutAnimationStart = false;
};

/// Something has come up with a member, and the player goes there now or later: ui/event/occurrence.
class EventOccurrenceViewBase : public MemberEntranceView
{
public:
    struct Data
    {
        Context entrance;
        DateTime eventExpireAt;
        std::function<void()> onClickAccept; // changes the page; without it the view only closes
    };

    void SetData(Data data);
    void OnClickPlayLater();
    void OnClickChallenge();

    FIELDS(MemberEntranceView, _timeLimitText)

protected:
    void OnInAnimationEnd() override { _skipButton->SetActive(false); }

private:
    OptionalPtr<BaseText> _timeLimitText;
    std::function<void()> _onClickAccept;
};
