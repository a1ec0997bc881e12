/*
 * Checks that a TalkScript, made from the vector's key talk under its Situation, gives the
 * expected message ids.
 */
#include "story/talk/TalkScript.h"
#include "tests/vectors/rules/Situation.h"

namespace
{

void TalkMainPath(Vector& vector)
{
    const Situation situation(vector);
    vector.ExpectList("messageIds", Sns::TalkScript(vector.Number("keyTalkId")).GetTargetMessageList());
}

const Vector::Kinds UNNAMED = {{"talkMainPath", TalkMainPath}};

} // namespace
