/*
 * Checks which members the album shows and whether a love story or love battle can be released.
 * Each kind builds a Situation, so that voices, stories, battles and routes of the player are in
 * their stores before MemberUtil or LoveUtil is asked.
 */
#include "api/userdata/UserBattleLove.h"
#include "api/userdata/UserLoveRoute.h"
#include "api/userdata/UserStoryMember.h"
#include "api/userdata/UserVoice.h"
#include "rules/LoveUtil.h"
#include "rules/MemberUtil.h"
#include "tests/vectors/rules/Situation.h"

namespace
{

void AlbumMembers(Vector& vector)
{
    const Situation situation(vector);
    vector.ExpectList("memberIds", MemberUtil::GetHasCollectionMemberIds());
}

void LoveStoryRelease(Vector& vector)
{
    const Situation situation(vector);
    vector.ExpectFlag("result", LoveUtil::CanReleaseStory(vector.Number("memberId"), vector.Number("routeId")));
}

void LoveBattleRelease(Vector& vector)
{
    const Situation situation(vector);
    vector.ExpectFlag("result", LoveUtil::IsReleasedBattle(vector.Number("memberId"), vector.Number("battleId")));
}

// Each name takes an array of rows. A player name that is neither here nor registered elsewhere
// fails the vector with a mismatch, so a new store needs its entry before vectors can fill it.
const Situation::Takers UNNAMED = {
    {"user_voice", Situation::List<UserVoice, UserVoiceModel>},
    {"user_story_member", Situation::List<UserStoryMember, UserStoryMemberModel>},
    {"user_battle_love", Situation::List<UserBattleLove, UserBattleLoveModel>},
    {"user_love_route", Situation::List<UserLoveRoute, UserLoveRouteModel>},
};
const Vector::Kinds UNNAMED = {
    {"albumMembers", AlbumMembers},
    {"loveStoryRelease", LoveStoryRelease},
    {"loveBattleRelease", LoveBattleRelease},
};

} // namespace
