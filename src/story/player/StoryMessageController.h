#pragma once

#include "engine/base/Tween.h"
#include "story/player/BaseStoryController.h"

class BaseText;
class NameTag;
class ScrollRectView;
namespace engine
{
class Animator;
} // namespace engine

/// Types a row's words, takes the reader's taps, reads on by itself when asked to, and keeps the log.
class StoryMessageController final : public BaseStoryController
{
public:
    void Initialize(StoryController& controller) override;
    void ReadyStory() override { End(); }
    Task<> PlayStory(const StoryData& row) override;
    /// Nothing is seen or heard any more.
    void End();

    /// False leaves the bare picture.
    void Show(bool shows) { _window->SetActive(shows); }
    void ShowLog(bool shows);
    bool IsShowLog() const { return _logTextArea->IsActive(); }

    /// A tap anywhere: shows the whole text, or goes on when it is shown.
    void OnClickMessageNext();
    void OnClickMessageBefore();

    Event<> onMessageShown;

    FIELDS(BaseStoryController, DELAY_TIME, AUTO_SPEED, _window, _textBox, _nameTag, _message, _messageBoxAnimator,
           _autoMessage, _nextIcon, _prevArrowButtonObj, _nextArrowButtonObj, _logTextArea, _logTextScrollRect)

private:
    void StartTyping(const StoryData& row);
    void FinishTyping();
    /// Whenever it may have changed how the story goes on.
    void PrepareNextStep();
    bool WaitsForNextStep() const;
    bool IsReadByItself() const;
    void ShowSigns();
    Task<> AdvanceByItself(CancelToken ct);
    bool TakesTaps() const;

    float DELAY_TIME = 0.2f; // after a row starts: no tap counts, and no letter shows
    float AUTO_SPEED = 2;    // from the last letter to the next row
    Ptr<Node> _window;       // the box and the arrows
    Ptr<Node> _textBox;
    Ptr<NameTag> _nameTag;
    Ptr<BaseText> _message;
    Ptr<Animator> _messageBoxAnimator;
    Ptr<Node> _autoMessage;
    Ptr<Node> _nextIcon;
    Ptr<Node> _prevArrowButtonObj;
    Ptr<Node> _nextArrowButtonObj;
    Ptr<Node> _logTextArea;
    Ptr<ScrollRectView> _logTextScrollRect;

    const StoryData* _row = nullptr;
    double _startTime = 0;
    float _timeToRead = 0; // beside AUTO_SPEED, when the words were not typed
    Tween _typing;
    bool _isSerifAnimation = false;
    bool _isReadAgain = false; // reached again after a step back
    std::set<int> _readIds;
    CancelSource _autoReading;
};
