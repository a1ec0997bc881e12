#pragma once

#include "api/userdata/RewardModel.h"
#include "core/util/Constants.h"

namespace server
{

class Call;
using Constants::RewardType;

/// The rows of "/reason": why something was given or currency spent. The result pages of gacha and battles sort
/// rewards by these numbers.
enum class Reason
{
    Registration = 1,
    Quest = 2,
    Mission = 3,
    Gacha = 4,
    Event = 5,
    Story = 6,
    Shop = 7,
    Exchange = 8,
    GachaBonus = 9,
    BattleMissionClear = 10,
    Gift = 11,
    BattleFirstClear = 12,
    EventJoin = 13,
    LoginBonus = 14,
    MaterialMissionClear = 15,
    MaterialFirstClear = 16,
    Purchase = 17,
    Support = 18,
    Campaign = 19,
    Ranking = 20,
    Spent = 21,
    Apology = 22,
    EventLoginBonus = 23,
    Stamina = 24,
    Sale = 25,
    EventTotalPoints = 30,
    EventFirstClear = 31,
    EventChallenge = 33,
    EventLaneClear = 36,
    EventKrsEmotion = 42,
    EventKrsRelationship = 43,
    EventSmrRareDrop = 49,
};

/// So many of one thing. `ownerId` is the event or campaign of its item.
RewardModel Good(RewardType type, int id, int number, int ownerId = 0);
RewardModel Item(int itemId, int number);
RewardModel Coins(int number);
/// Free ones are taken before paid ones. With `paid` only paid ones are taken, and given.
RewardModel Gems(int number, bool paid = false);

/// What is taken or given: one thing, a list, or a table's text such as "4-1001-5|9-90102-3-901".
struct Goods
{
    Goods(RewardModel one) : list{std::move(one)} {}
    Goods(std::vector<RewardModel> list) : list(std::move(list)) {}
    Goods(const std::string& text);
    Goods(const char* text) : Goods(std::string(text)) {}

    /// Each so many times; refuses a factor below 1 and a product that nobody could hold.
    Goods operator*(int times) const;

    std::vector<RewardModel> list;
};

/// How many the player could pay with. Of a card these are the copies in the storage.
int Held(Call& call, const RewardModel& good);

/// Refuses when he lacks any of it, and a number below 0. The reason stands in the currency's history.
void Take(Call& call, const Goods& price, Reason reason = Reason::Spent);

/// Gives, and adds each to the answer's `reward`. What does not fit under its upper limit goes into the present box,
/// but medals turn into what their table says. Further copies of a card go into the storage; a voice that he has
/// already turns into gems.
void Grant(Call& call, const Goods& goods, Reason reason);

/// Grants one thing only if all of it fits.
[[nodiscard]] bool GrantIfItFits(Call& call, RewardModel good, Reason reason);

/// Puts each into the present box, with the reason's message unless one is given. The answer does not tell of it.
/// What was bought for money never expires there.
void SendPresent(Call& call, const Goods& goods, Reason reason, const std::string& message = {});

/// One candidate of each draw in a table's text such as "4-1011-1-70&4-1017-2-30|4-1021-1-100".
std::vector<RewardModel> DrawLots(Call& call, const std::string& lots);

} // namespace server
