#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/TalkCellData.h"

/// A message of a talk.
struct DTOLoveKeytalk : BaseDto
{
    int memberId = 0; // below 1: nobody
    int talkType = 0; // 2: an answer of the player
    int waitTime = 0;
    std::string message;
    int jumpTo = 0; // the next message; 0: the end
    FIELDS(BaseDto, memberId, talkType, waitTime, message, jumpTo)
};

class LoveKeytalkMasterAccessor : public KeyedMasterDataAccessor<DTOLoveKeytalk, "/love/keytalk/{0}">
{
public:
    /// 0 when no member speaks.
    int GetFirstMessageMemberId(int keyTalkId);

    /// The talk's messages, for the talk view. The same ones each time.
    Sns::TalkCells& ConvertDtoData(int keyTalkId);

private:
    std::map<int, Sns::TalkCells> _map;
};
