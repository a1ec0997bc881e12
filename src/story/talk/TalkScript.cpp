/*
 * Loads the messages of a key talk and answers questions about the ways through it. Messages are
 * linked by jumpTo, and 0 marks the end. The main path is found by following these links
 * backwards, and both the answers offered and the replayed answer are measured against it. The
 * path is worked out anew on each call.
 */
#include "story/talk/TalkScript.h"

#include "api/userdata/UserLoveRoute.h"
#include "masterdata/Master.h"
#include "masterdata/tables/LoveKeytalk.h"
#include "masterdata/tables/LoveRoute.h"

namespace Sns
{

TalkScript::TalkScript(int keyTalkId)
{
    auto& messages = Master<LoveKeytalkMasterAccessor>().ConvertDtoData(keyTalkId);
    _messages.assign(messages.begin(), messages.end());
}

const TalkCellData* TalkScript::Find(int messageId) const
{
    const auto found = std::ranges::find(_messages, messageId, &TalkCellData::messageId);
    // The pointer leads into _messages and is good only as long as this TalkScript lives.
    return found == _messages.end() ? nullptr : &*found;
}

// Goes up through neighbouring user messages to the top of their group: if rows 3 to 5 are one
// group, index 5 gives the id of row 3.
int TalkScript::GetUserMessageFirstMessageId(std::size_t index) const
{
    while (index > 0 && _messages[index - 1].talkType == TALK_TYPE_USER_MESSAGE)
        --index;
    return _messages[index].messageId;
}

std::vector<int> TalkScript::GetTargetMessageList() const
{
    std::vector<int> answers;
    int target = EPISODE_END_ID;
    // Looks for the row that jumps to the target, then makes that row the target. Take 1 to 2,
    // answer 2 to 4, answer 3 to 5, 4 to 5, 5 to 0: the walk takes 5 and 4, passes over 3, takes 2
    // and then 1, and the result is {2}. A row must stand above the one it jumps to, or it is
    // missed.
    for (std::size_t index = _messages.size(); index-- > 0;)
    {
        const TalkCellData& message = _messages[index];
        if (message.jumpTo != target)
            continue;
        const bool isAnswer = message.talkType == TALK_TYPE_USER_MESSAGE;
        if (isAnswer)
            answers.push_back(message.messageId);
        // A group is entered by its first id, so the search goes on with that and not with the
        // answer's own id.
        target = isAnswer ? GetUserMessageFirstMessageId(index) : message.messageId;
    }
    std::ranges::reverse(answers);
    return answers;
}

std::vector<const TalkCellData*> TalkScript::GetUserAnswerList(int messageId, bool isRead) const
{
    std::vector<const TalkCellData*> answers;
    for (const TalkCellData& message : _messages)
    {
        if (message.messageId < messageId)
            continue;
        // The group ends at the first row that is no user message; starting from a member's
        // message gives an empty list.
        if (message.talkType != TALK_TYPE_USER_MESSAGE)
            break;
        answers.push_back(&message);
    }

    const std::vector<int> path = GetTargetMessageList();
    const auto isAside = [&](const TalkCellData* answer) { return std::ranges::count(path, answer->messageId) == 0; };
    // A group that the main path does not touch keeps its answers, or the player could give none.
    if (!isRead && !std::ranges::all_of(answers, isAside))
        std::erase_if(answers, isAside);
    return answers;
}

const TalkCellData* TalkScript::GetReplayedAnswer(int messageId) const
{
    // True fetches the whole group, and the path then picks from it.
    const auto answers = GetUserAnswerList(messageId, true);
    const TalkCellData* replayed = nullptr;
    for (const int id : GetTargetMessageList())
        if (std::ranges::count(answers, id, &TalkCellData::messageId) > 0)
            replayed = Find(id);
    return replayed;
}

int TalkScript::GetEndMessageId(bool isRead) const
{
    const auto last = std::ranges::find(_messages, EPISODE_END_ID, &TalkCellData::jumpTo);
    // A first read, or a talk in which no row jumps to 0, gets the start id.
    return isRead && last != _messages.end() ? last->messageId : EPISODE_START_ID;
}

std::string TalkScript::GetLastText() const
{
    // Goes by the table's order and not by the main path.
    for (auto last = _messages.rbegin(); last != _messages.rend(); ++last)
        if (last->talkType <= TALK_TYPE_USER_MESSAGE && !last->message.empty())
            return last->message;
    return {};
}

int CountOtherUnreadTalks(int memberId, int routeId, int keyTalkId)
{
    const auto isOtherUnread = [&](int id)
    { return id != keyTalkId && !Store<UserLoveRoute>().IsKeyTalkRead(memberId, routeId, id); };
    return static_cast<int>(
        std::ranges::count_if(Master<LoveRouteMasterAccessor>().GetKeyTalkIds(memberId, routeId), isOtherUnread));
}

} // namespace Sns
