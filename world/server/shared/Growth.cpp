#include "world/server/shared/Growth.h"

#include "api/userdata/UserAccessory.h"
#include "api/userdata/UserCard.h"
#include "api/userdata/UserInfo.h"
#include "masterdata/Constant.h"
#include "masterdata/tables/Accessory.h"
#include "masterdata/tables/AccessoryLevel.h"
#include "masterdata/tables/AccessoryMaxlevel.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/CardLevel.h"
#include "masterdata/tables/CardMaxlevel.h"
#include "masterdata/tables/Stamina.h"
#include "masterdata/tables/UserLevel.h"
#include "world/server/shared/Deed.h"
#include "world/server/shared/Time.h"

namespace server
{

namespace
{

const DTOStamina& StaminaRow()
{
    return Master<StaminaMasterAccessor>().Require(1);
}

int FullStamina(const UserModel& user)
{
    return Master<UserLevelMasterAccessor>().Require(user.level).maxStamina;
}

/// Counts the points that are due. While stamina is full no time is saved up for the next one.
UserModel& Recover(Call& call)
{
    UserModel& user = call.User();
    const int missing = FullStamina(user) - user.stamina;
    const std::chrono::seconds each(3600 / std::max(StaminaRow().recoveryPerHour, 1));
    const DateTime since = std::min(Date(user.staminaRecoveredAt), call.now);
    const std::int64_t due = StaminaRow().recoveryPerHour > 0 ? (call.now - since) / each : 0;
    user.stamina += static_cast<int>(std::min<std::int64_t>(due, std::max(missing, 0)));
    user.staminaRecoveredAt = (due >= missing ? call.now : since + due * each).Format();
    return user;
}

template<class Levels, class Growing>
int Grow(Growing& growing, std::int64_t experience, int maxLevel)
{
    Require(experience >= 0, "この数は選べません");
    auto& levels = Master<Levels>();
    const int room = std::max(levels.Require(maxLevel).totalExperience - growing.experience, 0);
    growing.experience += static_cast<int>(std::min<std::int64_t>(experience, room));
    const int before = std::exchange(growing.level, levels.GetByExp(growing.experience)->id);
    return growing.level - before;
}

} // namespace

int Stamina(Call& call)
{
    return Recover(call).stamina;
}

void SpendStamina(Call& call, std::int64_t points)
{
    Require(points >= 0, "この数は選べません");
    Require(points <= Stamina(call), "スタミナが足りません", Code::Lacking);
    call.User().stamina -= static_cast<int>(points);
}

void AddStamina(Call& call, std::int64_t points)
{
    Require(points >= 0, "この数は選べません");
    Require(points <= StaminaRow().upperLimit - Stamina(call), "スタミナが上限を超えます", Code::LimitReached);
    call.User().stamina += static_cast<int>(points);
}

void AddExperience(Call& call, std::int64_t experience)
{
    UserModel& user = Recover(call);
    if (Grow<UserLevelMasterAccessor>(user, experience, Master<UserLevelMasterAccessor>().GetMaxLevel()->id) == 0)
        return;
    user.stamina = std::min(user.stamina + FullStamina(user), StaminaRow().upperLimit);
    Report(call, {Did::PlayerLevel, user.level});
}

int AddExperience(UserCardModel& card, std::int64_t experience)
{
    const std::vector<int> before = CardUtil::GetActiveSkillIds(card.cardId, card.level, card.evolve);
    const int gained = Grow<CardLevelMasterAccessor>(card, experience, MaxLevel(card));
    TakeUpNewSkills(card, before);
    return gained;
}

void TakeUpNewSkills(UserCardModel& card, const std::vector<int>& before)
{
    for (const int skill : CardUtil::GetActiveSkillIds(card.cardId, card.level, card.evolve))
        if (!Contains(before, skill) && std::ssize(card.activeSkillIds) < Constant::CARD_ACTIVESKILL_MAX_COUNT())
            AddOnce(card.activeSkillIds, skill);
}

int AddExperience(UserAccessoryModel& accessory, std::int64_t experience)
{
    return Grow<AccessoryLevelMasterAccessor>(accessory, experience, MaxLevel(accessory));
}

int MaxLevel(const UserCardModel& card)
{
    const int rarity = Master<CardMasterAccessor>().Require(card.cardId).rarity;
    return Master<CardMaxlevelMasterAccessor>().GetCardMaxLevel(rarity, card.exceed);
}

int MaxLevel(const UserAccessoryModel& accessory)
{
    const int rarity = Master<AccessoryMasterAccessor>().Require(accessory.accessoryId).rarity;
    return Master<AccessoryMaxlevelMasterAccessor>().GetAccessoryMaxLevel(rarity);
}

int ExperienceTo(const UserCardModel& card, int level)
{
    return std::max(Master<CardLevelMasterAccessor>().Require(level).totalExperience - card.experience, 0);
}

int ExperienceTo(const UserAccessoryModel& accessory, int level)
{
    return std::max(Master<AccessoryLevelMasterAccessor>().Require(level).totalExperience - accessory.experience, 0);
}

} // namespace server
