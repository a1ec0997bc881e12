/*
 * Decides which love stories and battles of a member are open, and words the conditions for them.
 * A story waits for the battles listed on its route, a hard battle for the normal one of its
 * stage, and a normal battle for the player's progress along the routes.
 */
#include "rules/LoveUtil.h"

#include "api/userdata/UserBattleLove.h"
#include "api/userdata/UserLoveRoute.h"
#include "core/util/YarboEnum.h"
#include "masterdata/Cells.h"
#include "masterdata/Master.h"
#include "masterdata/Rows.h"
#include "masterdata/tables/BattleLoveMember.h"
#include "masterdata/tables/LoveRoute.h"
#include "masterdata/tables/LoveStory.h"
#include "masterdata/tables/Message.h"

namespace
{

bool IsCleared(int battleId)
{
    const auto played = Store<UserBattleLove>().GetByBattleId(battleId);
    return played && played->isFirstCleared == 1;
}

std::set<int> MissingBattleIds(int memberId, int routeId)
{
    std::set<int> missing;
    const DTOLoveRoute* route = Master<LoveRouteMasterAccessor>().Find(memberId, routeId);
    // Pieces that are no number are skipped, so a route without any battle id has nothing missing
    // and its story can be released.
    for (const std::string_view piece : Cells::Split(route->conditionBattleId, '|'))
        if (const auto battleId = Cells::TryInt(piece); battleId && !IsCleared(*battleId))
            missing.insert(*battleId);
    return missing;
}

const DTOBattleLoveMember& Battle(int memberId, int battleId)
{
    return *Master<BattleLoveMemberMasterAccessor>().Find(memberId, battleId);
}

QuestDifficulty DifficultyOf(const DTOBattleLoveMember& battle)
{
    return static_cast<QuestDifficulty>(battle.difficulty);
}

const DTOBattleLoveMember* NormalTwin(int memberId, const DTOBattleLoveMember& hard)
{
    return FirstWhere(Master<BattleLoveMemberMasterAccessor>().All(memberId), [&](const DTOBattleLoveMember& battle)
                      { return battle.stageId == hard.stageId && DifficultyOf(battle) == QuestDifficulty::NORMAL; });
}

} // namespace

std::optional<int> LoveUtil::GetEpisode(int memberId, int routeId)
{
    // Route 0 has no episode; any other id must exist in the table, as must the story it releases.
    if (routeId == 0)
        return std::nullopt;
    const int storyId = Master<LoveRouteMasterAccessor>().Find(memberId, routeId)->releaseStoryId;
    return Master<LoveStoryMasterAccessor>().Find(memberId, storyId)->episode;
}

bool LoveUtil::CanReleaseStory(int memberId, int routeId)
{
    return MissingBattleIds(memberId, routeId).empty();
}

std::string LoveUtil::GetStoryConditionText(int memberId, int routeId)
{
    const std::set<int> missing = MissingBattleIds(memberId, routeId);
    if (missing.empty())
        return {};
    // The set is sorted, so this is the missing battle with the highest id: of 3|5|8 with 5
    // cleared, battle 8 is named and 3 is not.
    const DTOBattleLoveMember& last = Battle(memberId, *missing.rbegin());
    return Message(Msg::QUEST_UNLOCK_CONDITION, NameOf(DifficultyOf(last)), last.title);
}

bool LoveUtil::IsReleasedBattle(int memberId, int battleId)
{
    const DTOBattleLoveMember& battle = Battle(memberId, battleId);
    if (DifficultyOf(battle) == QuestDifficulty::HARD)
    {
        const DTOBattleLoveMember* twin = NormalTwin(memberId, battle);
        return twin && IsCleared(twin->id);
    }
    if (DifficultyOf(battle) != QuestDifficulty::NORMAL)
        return false;
    const auto progress = Store<UserLoveRoute>().GetByMemberId(memberId);
    // A battle opens with the route that releases it and stays open: released by route 4, it is
    // open at progress 5 but not at 3. Route ids must therefore rise with progress.
    const DTOLoveRoute* route =
        FirstWith(Master<LoveRouteMasterAccessor>().All(memberId), &DTOLoveRoute::releaseBattleId, battleId);
    return progress && route && progress->releasedLoveRouteId >= route->id;
}

std::string LoveUtil::GetBattleConditionText(int memberId, int battleId)
{
    const DTOBattleLoveMember& battle = Battle(memberId, battleId);
    // Only a hard battle with a normal twin gets a text, and it does so whether or not the twin is
    // cleared; IsReleasedBattle answers that.
    const auto* twin = DifficultyOf(battle) == QuestDifficulty::HARD ? NormalTwin(memberId, battle) : nullptr;
    if (!twin)
        return {};
    return Message(Msg::QUEST_UNLOCK_CONDITION_SPECIFIC_BATTLE_CLEAR, twin->title, NameOf(QuestDifficulty::NORMAL));
}
