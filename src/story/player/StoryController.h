#pragma once

#include "core/corelib/DateTime.h"
#include "shell/contexts/StoryContexts.h"
#include "story/player/BaseStoryController.h"
#include "story/script/StoryReading.h"

class StoryChoiceController;
class StoryEndController;
class StoryEventExtras;
class StoryMenuController;
class StoryMessageController;
class StoryMovieController;
class StoryTitleController;

/// Conducts one reading: hands each row to the controllers, in their order.
///
/// One step runs at a time. Whoever asks for one names the row that he has seen, and is ignored when the story has
/// moved on since: so a tap and a timer for the same row never pass two.
class StoryController final : public Component
{
public:
    StoryController();
    ~StoryController() override;

    /// Ends when the title card, or without one the first row, begins.
    Task<> Initialize(StorySceneContext context, std::vector<StoryData> story, std::function<void()> onStoryFinish);

    void NextMessage(const StoryData* from);
    void BeforeMessage(const StoryData* from);
    void JumpMessage(const StoryData* from, int lineId);
    /// To the next choice, else to the next movie, else to the end.
    void Skip();
    void BackKey();
    /// Tells the reader that he has to choose first.
    void DisableSkip();

    const StorySceneContext& Context() const { return _context; }
    const StoryReading& Reading() const { return _reading; }
    StoryEventExtras& Extras() const { return *_extras; }
    StoryMessageController& MessageController() const;
    bool IsChoosing() const;
    /// The log, a popup or the bare picture has the reader's eye.
    bool IsCovered() const;

    Observed<bool> IsAuto{false};
    Ptr<Node> memberRoot; // for results that take the members' place
    Ptr<Node> extrasRoot; // over the story and under the end card

    FIELDS(Component, _controllers, _titleController, _messageController, _movieController, _menuController,
           _choiceController, _storyEndController, memberRoot, extrasRoot)

private:
    enum class Phase
    {
        Opening,
        Reading,
        Ending,
    };

    Task<> Begin();
    Task<> Step(const StoryData* from, std::function<Task<>()> move);
    Task<> PlayOrEnd(const StoryData* row);
    Task<> PlayStories(const StoryData* row);
    Task<> StepBack();
    Task<> EndMessage(bool isSkip);

    std::vector<Ptr<BaseStoryController>> _controllers;
    Ptr<StoryTitleController> _titleController;
    Ptr<StoryMessageController> _messageController;
    Ptr<StoryMovieController> _movieController;
    Ptr<StoryMenuController> _menuController;
    Ptr<StoryChoiceController> _choiceController;
    Ptr<StoryEndController> _storyEndController;

    StorySceneContext _context;
    StoryReading _reading;
    std::unique_ptr<StoryEventExtras> _extras;
    std::function<void()> _onStoryFinish;
    DateTime _playTime; // when it began
    Phase _phase = Phase::Opening;
    Semaphore _oneStep;
};
