/*
 * Loads the local game's tables and walks the key talks of every member's routes from start to
 * end. ReadOn follows jumpTo from message to message and splits at a user message into one walk
 * for each answer. The walks share seen but copy passed, so branches may meet again, while a
 * circle on a single way fails.
 */
#include "story/talk/TalkScript.h"
#include "masterdata/Master.h"
#include "masterdata/tables/LoveKeytalk.h"
#include "masterdata/tables/LoveRoute.h"
#include "masterdata/tables/Member.h"
#include "tests/TemporaryFolder.h"
#include "tests/support/SourcePath.h"
#include "world/server/World.h"

#include <doctest/doctest.h>

using namespace Sns;

namespace
{

/// With every answer that a first reader is offered from here on. A message that comes twice would go in circles.
void ReadOn(const TalkScript& talk, int id, std::set<int> passed, std::set<int>& seen)
{
    while (id != EPISODE_END_ID)
    {
        const TalkCellData* message = talk.Find(id);
        REQUIRE(message);
        REQUIRE(passed.insert(id).second);
        seen.insert(id);
        if (message->talkType == TALK_TYPE_END)
            return;
        if (message->talkType == TALK_TYPE_USER_MESSAGE)
        {
            for (const TalkCellData* answer : talk.GetUserAnswerList(id, false))
            {
                // Answers have rows of their own and count as seen, though the walk goes straight
                // on to their jumpTo.
                seen.insert(answer->messageId);
                ReadOn(talk, answer->jumpTo, passed, seen);
            }
            return;
        }
        id = message->jumpTo;
    }
}

} // namespace

TEST_CASE("every talk of the local game is read to its end with every answer, and none of its messages is left unread")
{
    const TemporaryFolder folder;
    server::World({.data = folder.path, .content = folder.path, .tables = SourcePath("world/tables")}).LoadContent();
    int talks = 0;
    for (const DTOMember& member : Master<MemberMasterAccessor>().All())
        for (const DTOLoveRoute& route : Master<LoveRouteMasterAccessor>().All(member.id))
            for (const int id : {route.keytalkId1, route.keytalkId2, route.keytalkId3})
            {
                // 0 stands for no talk in this slot of the route.
                if (id == 0)
                    continue;
                CAPTURE(id);
                std::set<int> seen;
                ReadOn(TalkScript(id), EPISODE_START_ID, {}, seen);
                // Seen holds distinct ids, so it has to match the number of the talk's rows.
                CHECK(seen.size() == Master<LoveKeytalkMasterAccessor>().All(id).size());
                ++talks;
            }
    CHECK(talks >= 18);
}
