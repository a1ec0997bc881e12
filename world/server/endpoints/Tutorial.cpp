#include "world/server/Endpoint.h"

namespace server
{

namespace
{

constexpr int selectFavoriteMember = 3;
constexpr int complete = 15;

struct MemberRow : Record
{
    static constexpr const char* Table = "/member";
    int id = 0;
    FIELDS(Record, id)
};

struct TutorialStepPost : Record
{
    int favoriteMemberId = 0;
    FIELDS(Record, favoriteMemberId)
};

/// Steps are cleared in order; one that was cleared before changes nothing.
Answer ClearStep(Call& call, const TutorialStepPost& post)
{
    UserModel& user = call.player.user;
    const int step = call.number;
    if (step < 1 || step > complete)
        return Refuse(impossible, "このチュートリアルはありません");
    if (step <= user.tutorial)
        return {};
    if (step == selectFavoriteMember)
    {
        if (!call.tables.Find<MemberRow>(post.favoriteMemberId))
            return Refuse(impossible, "このメンバーは選べません");
        user.favoriteMemberId = post.favoriteMemberId;
    }
    user.tutorial = step;
    if (step == complete)
        user.tutorialCompletedAt = call.now;
    return {};
}

const Endpoint endpoints[] = {
    {"api/tutorial/step/{0}", ClearStep},
};

} // namespace

} // namespace server
