#pragma once

#include "world/server/Subject.h"

namespace server
{

/// Named like the types of "/challenge/content", where those count it.
NAMED_ENUM(Did, int, Login, PlayerLevel, LoveBattleClear, BranchBattleClear, MaterialBattleClear, EventBattleClear,
           CardLevelUp, CardExceed, CardEvolve, AccessoryLevelUp, GachaDraw, ReadStory, ReadKareshiStory,
           ReadEventStory, ReadKeyTalk, ReleaseRoute, Buy, Exchange, EditProfile, LinkAccount, SnsLine, EarnEventPoints)

/// What the player did.
struct Deed
{
    Did what;
    int count = 1; // how often; the level that was reached for PlayerLevel
    int id = 0;    // of the battle, card, gacha, story ...
    int memberId = 0;
    int eventId = 0;
};

/// Tells the missions, and any other subject with an `onDeed`: Report(call, {Did::GachaDraw, 10, gachaId}).
inline void Report(Call& call, const Deed& deed)
{
    Subject::Tell(&Subject::Parts::onDeed, call, deed);
}

} // namespace server
