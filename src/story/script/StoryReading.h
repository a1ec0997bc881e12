#pragma once

#include "story/script/StoryData.h"

/// The reader's place in a script. All rows before it are the history, also those that a jump has passed over.
/// Each move gives the row that is current after it.
class StoryReading
{
public:
    explicit StoryReading(std::vector<StoryData> story = {}) : _story(std::move(story)) {}

    const std::vector<StoryData>& Rows() const { return _story; }
    /// Null before the first step.
    const StoryData* Current() const { return _readLineCount > 0 ? &_story[_readLineCount - 1] : nullptr; }
    /// The history and the current row.
    int ReadLineCount() const { return _readLineCount; }

    /// Null after the last row.
    const StoryData* Next();
    /// Jumps lead only ahead, so no script goes in circles. Null, which ends the story, when no such row is to come;
    /// that is logged unless the id is 0.
    const StoryData* Jump(int lineId);
    /// To the last row before that has something to read; over a row that asks or jumps, to before the last question,
    /// if there is one. Null, without a move, when there is no such row.
    const StoryData* Back();

    // The ids of rows ahead; 0 for none.
    int GetNextChoiceStory() const { return FindAhead(&StoryData::choice); }
    int GetNextMovieStory() const { return FindAhead(&StoryData::movie); }
    /// The music that was named last, up to the current row; empty for none.
    std::string GetLastBgm() const;

private:
    int FindAhead(std::string StoryData::* cell) const;
    int BackLastChoiceLineIfExist(int index) const;

    std::vector<StoryData> _story;
    int _readLineCount = 0;
};
