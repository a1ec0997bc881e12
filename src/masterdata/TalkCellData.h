#pragma once

#include <string>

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
} // namespace Sns
