#pragma once

#include "story/player/BaseStoryController.h"

class MessagePopup;
class UiMovieComponent;

/// A movie over the whole page, menu included. The music and the reading by itself rest until it is over.
class StoryMovieController final : public BaseStoryController
{
public:
    void ReadyStory() override { ShowButton(false); }
    Task<> PlayStory(const StoryData& row) override;
    bool IsMovie() const { return _row != nullptr; }

    /// A tap on the movie brings the skip button, or takes it away.
    void OnClickShowSkip();
    Task<> ShowMovieSkipPopup();

    FIELDS(BaseStoryController, _currentMovie, _background, _skip, DELAY_TIME)

private:
    void ShowButton(bool active);
    void Next(const StoryData* row);

    Ptr<UiMovieComponent> _currentMovie;
    Ptr<Node> _background;
    Ptr<Node> _skip;
    float DELAY_TIME = 0.2f; // a tap that was meant for the row before does nothing

    const StoryData* _row = nullptr; // while its movie plays
    double _startTime = 0;
    Ptr<MessagePopup> _question; // whether to skip it
};
