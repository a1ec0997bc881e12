#pragma once

#include "story/player/BaseStoryController.h"

class StoryTitle;
namespace engine
{
class CanvasGroup;
}

/// The card before the first row.
class StoryTitleController final : public BaseStoryController
{
public:
    Task<> LoadResources() override;
    /// Ends when the first row may begin.
    Task<> AnimationStart();

    FIELDS(BaseStoryController, _backImage)

private:
    Ptr<Node> _backImage;
    Ptr<StoryTitle> _title; // none in a story without cards
};

/// The card after the last row.
class StoryEndController final : public BaseStoryController
{
public:
    /// Ends when it has been seen; it stays.
    Task<> AnimationStart();

    FIELDS(BaseStoryController, _storyTitle, _members)

private:
    Ptr<StoryTitle> _storyTitle;
    Ptr<CanvasGroup> _members; // they leave, or the card would lie on their faces
};
