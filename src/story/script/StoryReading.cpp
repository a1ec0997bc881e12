/*
 * Moves the reader through the rows of a script. _readLineCount is the only state: it is one more
 * than the index of the current row, so it is also the index of the next one.
 */
#include "story/script/StoryReading.h"

#include "engine/base/Log.h"

const StoryData* StoryReading::Next()
{
    // At the end the count stays, so Current is still the last row.
    return _readLineCount < std::ssize(_story) ? &_story[_readLineCount++] : nullptr;
}

const StoryData* StoryReading::Jump(int lineId)
{
    if (lineId < 1)
        return nullptr;
    // Starts behind the current row, so an equal id further back is not found.
    const auto target = std::ranges::find(_story.begin() + _readLineCount, _story.end(), lineId, &StoryData::id);
    if (target == _story.end())
    {
        LogError("a story jumps from its row {} to {}, which is not ahead", _readLineCount, lineId);
        return nullptr;
    }
    _readLineCount = static_cast<int>(target - _story.begin()) + 1;
    return Current();
}

const StoryData* StoryReading::Back()
{
    // With a count of 5 the current index is 4, and the search starts at 3.
    int index = _readLineCount - 2;
    if (index >= 0 && !_story[index].gotoId.empty())
        index = BackLastChoiceLineIfExist(index);
    while (index >= 0 && (!_story[index].frontImg.empty() || _story[index].message.empty()))
        --index;
    if (index < 0)
        return nullptr;
    _readLineCount = index + 1;
    return Current();
}

int StoryReading::BackLastChoiceLineIfExist(int index) const
{
    for (int earlier = index; earlier >= 0; --earlier)
        if (!_story[earlier].choice.empty())
            return earlier - 1;
    return index;
}

int StoryReading::FindAhead(std::string StoryData::* cell) const
{
    if (!Current())
        return 0;
    for (const StoryData& row : std::span(_story).subspan(_readLineCount))
        if (!(row.*cell).empty())
            return row.id > Current()->id ? row.id : 0;
    return 0;
}

std::string StoryReading::GetLastBgm() const
{
    for (int index = _readLineCount - 1; index >= 0; --index)
        if (!_story[index].bgm.empty())
            return _story[index].bgm;
    return {};
}
