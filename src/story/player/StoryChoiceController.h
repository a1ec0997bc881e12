#pragma once

#include "engine/view/asset/AssetSource.h"
#include "story/player/BaseStoryController.h"

struct IChoiceData;
namespace engine
{
class CanvasGroup;
}

/// Offers a row's answers, and goes on where the pick leads. They are faint and take no tap until the question has
/// been read, so that a reader in a hurry picks none by chance. What a pick is worth: see StoryEventExtras.
class StoryChoiceController final : public BaseStoryController
{
public:
    void Initialize(StoryController& controller) override;
    Task<> LoadResources() override;
    void ReadyStory() override { HideAll(); }
    Task<> PlayStory(const StoryData& row) override;
    /// From the tap on an answer until the story goes on.
    bool IsPicking() const { return _isPicking; }

    /// The question has been read.
    void OnClickTouch();

    FIELDS(BaseStoryController, _storyChoiceLayout, _storyChoiceParent, _choiceColors, _backGround, _touchMask)

private:
    void HideAll();
    void SetChoiceButton(const StoryData& row);
    void ShowButtons(bool shows);
    void SetWaitMessage(bool waits);
    Task<> Choice(std::shared_ptr<IChoiceData> choice, int choiceId);

    std::shared_ptr<const Layout> _storyChoiceLayout;
    Ptr<CanvasGroup> _storyChoiceParent;
    std::vector<Color> _choiceColors; // of the first, second and third answer
    Ptr<Node> _backGround;            // of the answers; the question stays in the message box
    Ptr<Node> _touchMask;

    const StoryData* _row = nullptr; // while its choice is open
    bool _isWaitMessage = false;
    bool _isPicking = false;
};
