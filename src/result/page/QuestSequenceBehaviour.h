#pragma once

#include "resources/LayoutOf.h"

class BaseAsyncImage;
class BaseContent;
class InGameResultLayoutSceneController;
class ResultMemberMovieUnit;
namespace engine
{
class CanvasGroup;
}

/// Shows the contents of a result one after the other, and has what they share: the member, the prompts, the skip
/// button.
class QuestSequenceBehaviour : public Component
{
public:
    static inline const LayoutOf<QuestSequenceBehaviour> LAYOUT{
        "misc/prefabs/page/ingame_result/sequencecontent/questsequencecontent_prefab"};

    enum class NextButtonType
    {
        TapScreen,
        TapScreenRight,
        OkButton,
    };

    Ptr<Node> _contentRoot;
    Ptr<BaseAsyncImage> _backgroundImage;
    Ptr<Node> _successHeader;
    Ptr<Node> _failedHeader;
    Ptr<ResultMemberMovieUnit> movieUnit;
    Ptr<Node> _retryButton;
    Ptr<CanvasGroup> _okButtonCanvasGroup;
    Ptr<CanvasGroup> _tapStartRightCanvasGroup;
    Ptr<CanvasGroup> _tapStartCenterCanvasGroup;
    Ptr<Node> _skipButton;
    FIELDS(Component, _contentRoot, _backgroundImage, _successHeader, _failedHeader, movieUnit, _retryButton,
           _okButtonCanvasGroup, _tapStartRightCanvasGroup, _tapStartCenterCanvasGroup, _skipButton)

    Task<> Init(Ptr<InGameResultLayoutSceneController> controller);
    Task<> Execute();

    /// Fades a prompt in. The next tap runs the action.
    Task<> ShowNextButton(NextButtonType type, std::function<void()> onClick = {});
    /// Offers the skip button while the animation runs. That cancels its token, after which it may throw Cancelled; the
    /// caller sets the final values either way.
    Task<> PlaySkippable(std::function<Task<>(CancelToken skipToken)> animation);
    void SkipAnimation();
    Task<> OnClickRetry();

private:
    Task<> AddContent(Task<Ptr<BaseContent>> loadTask);
    /// False when the content failed.
    Task<bool> ShowContent(Ptr<BaseContent> content);
    Task<> WaitForTap();
    Task<> HideNextButton();
    Task<> FadeNextButton(float from, float to);
    CanvasGroup& GroupOf(NextButtonType type) const;

    Ptr<InGameResultLayoutSceneController> _controller;
    std::vector<Ptr<BaseContent>> _contents; // empty for one that could not be prepared
    std::function<void()> _onClickNext;
    NextButtonType _currentNextButton = NextButtonType::TapScreen;
    CancelSource _skipTokenSource;
    bool _isRetryPopupOpened = false;
};
