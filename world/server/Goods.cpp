#include "world/server/Goods.h"

namespace server
{

namespace
{

struct CardRow : Record
{
    static constexpr const char* Table = "/card";
    int id = 0;
    std::string activeLevelSkillId; // level-skill|...
    std::string imageLevelId;       // level-image|...
    std::string imageEvolveId;      // evolve stage-image|...
    FIELDS(Record, id, activeLevelSkillId, imageLevelId, imageEvolveId)
};

/// Rows that a player holds a number of.
struct LimitRow : Record
{
    int id = 0;
    int upperLimit = 0;
    FIELDS(Record, id, upperLimit)
};

struct IdRow : Record
{
    int id = 0;
    FIELDS(Record, id)
};

template<class Row>
const Row* FindIn(const std::vector<Row>& rows, int id)
{
    const auto row = std::ranges::find(rows, id, &Row::id);
    return row == rows.end() ? nullptr : &*row;
}

template<class Row>
Row& RowOf(std::vector<Row>& rows, int Row::* key, int id, const std::string& userId, const std::string& now)
{
    if (const auto row = std::ranges::find(rows, id, key); row != rows.end())
        return *row;
    Row& row = rows.emplace_back();
    row.userId = userId;
    row.*key = id;
    if constexpr (requires { row.createdAt; })
        row.createdAt = now;
    return row;
}

/// Of a list "stage-id|stage-id", what a card has unlocked at its stage.
std::vector<int> Unlocked(const std::string& list, int stage)
{
    std::vector<int> ids;
    for (const std::vector<int>& entry : NumberLists(list))
        if (entry.size() == 2 && entry[0] <= stage)
            ids.push_back(entry[1]);
    return ids;
}

bool GiveCards(Player& player, const RewardModel& reward, const Tables& tables, const std::string& now)
{
    const CardRow* card = tables.Find<CardRow>(reward.masterId);
    if (!card)
        return false;
    int number = reward.number;
    if (std::ranges::find(player.user_card, card->id, &UserCardModel::cardId) == player.user_card.end())
    {
        UserCardModel& owned = player.user_card.emplace_back();
        owned.userId = player.user.id;
        owned.userCardId = player.NewId();
        owned.cardId = card->id;
        owned.activeSkillIds = Unlocked(card->activeLevelSkillId, owned.level);
        if (const std::vector<int> images = Unlocked(card->imageLevelId, owned.level); !images.empty())
            owned.imageId = images.front();
        owned.createdAt = now;
        --number;
    }
    if (number > 0)
        RowOf(player.user_card_storage, &UserCardStorageModel::cardId, card->id, player.user.id, now).number += number;
    return true;
}

bool GiveAccessories(Player& player, const RewardModel& reward, const Tables& tables, const std::string& now)
{
    if (!FindIn(tables.All<IdRow>("/accessory"), reward.masterId))
        return false;
    for (int i = 0; i < reward.number; ++i)
    {
        UserAccessoryModel& owned = player.user_accessory.emplace_back();
        owned.userId = player.user.id;
        owned.userAccessoryId = player.NewId();
        owned.accessoryId = reward.masterId;
        owned.createdAt = now;
    }
    return true;
}

} // namespace

std::vector<RewardModel> ParseRewards(std::string_view text)
{
    std::vector<RewardModel> rewards;
    for (const std::vector<int>& entry : NumberLists(text))
    {
        if (entry.size() < 3)
            continue;
        RewardModel& reward = rewards.emplace_back();
        reward.type = static_cast<RewardType>(entry[0]);
        reward.masterId = entry[1];
        reward.number = entry[2];
    }
    return rewards;
}

bool Give(Player& player, const RewardModel& reward, const Tables& tables, const std::string& now)
{
    if (reward.number < 1)
        return false;
    const auto add = [&](auto& rows, auto key, auto held, const char* table)
    {
        const LimitRow* row = FindIn(tables.All<LimitRow>(table), reward.masterId);
        const int limit = row && row->upperLimit > 0 ? row->upperLimit : std::numeric_limits<int>::max();
        if (!row || reward.number > limit)
            return false;
        int& number = RowOf(rows, key, reward.masterId, player.user.id, now).*held;
        if (number > limit - reward.number)
            return false;
        number += reward.number;
        return true;
    };
    switch (reward.type)
    {
    case RewardType::Currency:
        return add(player.user_currency, &UserCurrencyModel::currencyId, &UserCurrencyModel::free, "/currency");
    case RewardType::Card:
        return GiveCards(player, reward, tables, now);
    case RewardType::Recovery:
        return add(player.user_recovery, &UserRecoveryModel::recoveryId, &UserRecoveryModel::number, "/recovery");
    case RewardType::Item:
        return add(player.user_item, &UserItemModel::itemId, &UserItemModel::number, "/item");
    case RewardType::Accessory:
        return GiveAccessories(player, reward, tables, now);
    case RewardType::Ticket:
        return add(player.user_ticket, &UserTicketModel::ticketId, &UserTicketModel::number, "/ticket");
    case RewardType::Medal:
        return add(player.user_medal, &UserMedalModel::medalId, &UserMedalModel::number, "/medal");
    case RewardType::Voice:
        RowOf(player.user_voice, &UserVoiceModel::voiceId, reward.masterId, player.user.id, now);
        return true;
    default:
        return false;
    }
}

bool OwnsImage(const Player& player, int imageId, const Tables& tables)
{
    for (const UserCardModel& owned : player.user_card)
        if (const CardRow* card = tables.Find<CardRow>(owned.cardId))
            if (std::ranges::count(Unlocked(card->imageLevelId, owned.level), imageId) > 0 ||
                std::ranges::count(Unlocked(card->imageEvolveId, owned.evolve), imageId) > 0)
                return true;
    return false;
}

void AddPresent(Player& player, const RewardModel& reward, const std::string& message, DateTime now)
{
    UserPresentModel& present = player.presents.emplace_back();
    present.userId = player.user.id;
    present.userPresentId = player.NewId();
    present.message = message;
    present.rewardTypeId = static_cast<int>(reward.type);
    present.masterId = reward.masterId;
    present.relationId = reward.relationId;
    present.rewardNumber = reward.number;
    present.rewardAddedAt = present.createdAt = now.Format();
    present.expiredAt = now.AddDays(30).Format();
}

} // namespace server
