#pragma once

#include <algorithm>
#include <string>
#include <vector>

namespace Sns
{
/// A message of a talk.
struct TalkCellData
{
    int messageId = 0;
    int memberId = 0;
    int talkType = 0;
    std::string message;
    int jumpTo = 0;
    float size = 0; // set by the talk view
    int waitTime = 0;
};

/// The messages of a talk: in their table's order for who goes through them, and by their ids.
class TalkCells
{
public:
    explicit TalkCells(std::vector<TalkCellData> cells) : _cells(std::move(cells)) {}

    /// Null for an unknown id.
    TalkCellData* Find(int messageId)
    {
        const auto found = std::ranges::find(_cells, messageId, &TalkCellData::messageId);
        return found == _cells.end() ? nullptr : &*found;
    }
    auto begin() { return _cells.begin(); }
    auto end() { return _cells.end(); }

private:
    std::vector<TalkCellData> _cells;
};
} // namespace Sns
