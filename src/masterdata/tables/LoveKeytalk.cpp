/*
 * Turns the rows of a talk into cells for the talk view and finds its first speaker. Cells are
 * built on the first request and kept by talk id.
 */
#include "masterdata/tables/LoveKeytalk.h"

#include "masterdata/Rows.h"

int LoveKeytalkMasterAccessor::GetFirstMessageMemberId(int keyTalkId)
{
    const auto hasSpeaker = [](const DTOLoveKeytalk& message) { return message.memberId >= 1; };
    const DTOLoveKeytalk* message = FirstWhere(All(keyTalkId), hasSpeaker);
    return message ? message->memberId : 0;
}

Sns::TalkCells& LoveKeytalkMasterAccessor::ConvertDtoData(int keyTalkId)
{
    const auto known = _map.find(keyTalkId);
    if (known != _map.end())
        return known->second;

    std::vector<Sns::TalkCellData> talk;
    for (const DTOLoveKeytalk& message : All(keyTalkId))
        talk.push_back({.messageId = message.id,
                        .memberId = message.memberId,
                        .talkType = message.talkType,
                        .message = message.message,
                        .jumpTo = message.jumpTo,
                        .waitTime = message.waitTime});
    // Nodes of a std::map stay in place, so references handed out earlier remain valid when
    // further talks are added.
    return _map.try_emplace(keyTalkId, std::move(talk)).first->second;
}
