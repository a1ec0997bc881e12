#pragma once

#include "engine/base/Node.h"
#include "story/script/StoryData.h"

class StoryController;

/// Shows one side of a story: its place, its members, its words. The steps come in this order, and the last one for
/// every row that is played. A row lives as long as the page.
class BaseStoryController : public Component
{
public:
    virtual void Initialize(StoryController& controller) { _controller = &controller; }
    /// Once for every row, to note what it needs.
    virtual void BuildFromCSVRow(const StoryData& row) {}
    virtual Task<> LoadResources() { return {}; }
    virtual void ReadyStory() {}
    /// Ends when the next controller may play the row.
    virtual Task<> PlayStory(const StoryData& row) { return {}; }

protected:
    StoryController* _controller = nullptr; // on the same page
};
