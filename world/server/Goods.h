#pragma once

#include "core/corelib/DateTime.h"
#include "world/server/Player.h"
#include "world/server/Tables.h"

namespace server
{

/// What a player can win, by kind.
enum class RewardType
{
    Currency = 1,
    Card,
    Recovery,
    Item,
    Movie,
    Accessory,
    Ticket,
    Medal,
    EventItem,
    CampaignItem,
    Voice,
};

struct RewardModel : Record
{
    int eventId = 0;
    RewardType type = RewardType::Currency;
    int masterId = 0;
    int number = 0;
    int reasonId = 0;
    std::string message;
    int campaignId = 0;
    int relationId = 0;
    bool isPaid = false;
    int rate = 0;
    bool isRare = false;
    int typeConverted = 0;
    int masterIdConverted = 0;
    int numberConverted = 0;
    int relationIdConverted = 0;
    int multipleNumber = 0;
    FIELDS(Record, eventId, type, masterId, number, reasonId, message, campaignId, relationId, isPaid, rate, isRare,
           typeConverted, masterIdConverted, numberConverted, relationIdConverted, multipleNumber)
};

/// From the tables' form, "type-id-number|type-id-number".
std::vector<RewardModel> ParseRewards(std::string_view text);

/// Puts a reward among the player's goods. False, and nothing changes, when it would not fit under its upper limit or
/// is of a kind or id that nobody can own.
bool Give(Player& player, const RewardModel& reward, const Tables& tables, const std::string& now);

/// Whether one of the player's cards has unlocked the image.
bool OwnsImage(const Player& player, int imageId, const Tables& tables);

void AddPresent(Player& player, const RewardModel& reward, const std::string& message, DateTime now);

} // namespace server
