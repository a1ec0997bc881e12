#pragma once

#include "masterdata/TalkCellData.h"

namespace Sns
{

enum TalkType : int
{
    TALK_TYPE_MEMBER_MESSAGE = 1,
    TALK_TYPE_USER_MESSAGE = 2,
    TALK_TYPE_MEMBER_IMAGE = 3,
    TALK_TYPE_MEMBER_MOVIE = 4,
    TALK_TYPE_MEMBER_STAMP = 5,
    // Rows of the list that no table has.
    TALK_TYPE_WAIT_MEMBER_WRITING = 101,
    TALK_TYPE_MEMBER_REMIND = 102,
    TALK_TYPE_ALL_READ = 103,
    TALK_TYPE_DATE_TIME = 104,
    TALK_TYPE_END = 999,
};

inline constexpr int EPISODE_START_ID = 1;
inline constexpr int EPISODE_END_ID = 0;

/// The ways through a key talk. Answers that follow each other in its table are a group: the player gives one of them.
class TalkScript
{
public:
    explicit TalkScript(int keyTalkId);

    /// Null for an unknown id.
    const TalkCellData* Find(int messageId) const;
    /// The main path: of each group on the way to the end, the answer that leads there.
    std::vector<int> GetTargetMessageList() const;
    /// The answers from this one on. A talk that is read for the first time keeps to its main path, if it has one.
    std::vector<const TalkCellData*> GetUserAnswerList(int messageId, bool isRead) const;
    /// What a replay answers by itself; null when the player has to.
    const TalkCellData* GetReplayedAnswer(int messageId) const;
    /// Up to which message all is shown in one go.
    int GetEndMessageId(bool isRead) const;
    /// The last words of the talk; pictures have none.
    std::string GetLastText() const;

private:
    int GetUserMessageFirstMessageId(std::size_t index) const;

    std::vector<TalkCellData> _messages; // in the table's order
};

/// How many of a route's talks beside this one are unread.
int CountOtherUnreadTalks(int memberId, int routeId, int keyTalkId);

} // namespace Sns
