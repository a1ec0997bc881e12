/*
 * Works out an accessory's status values, level progress and passive skills from the master
 * tables. An accessory id leads to its row, whose rarity gives the highest level and whose growth
 * type gives the growth ranges; StatusGrowth and LevelProgress then do the sums. Rows are fetched
 * with Require, so an id that the tables lack throws. Nothing is kept between calls.
 */
#include "api/userdata/AccessoryUtil.h"

#include "api/userdata/CardUtil.h"
#include "api/userdata/UserAccessory.h"
#include "core/util/YarboEnum.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Accessory.h"
#include "masterdata/tables/AccessoryGrowth.h"
#include "masterdata/tables/AccessoryLevel.h"
#include "masterdata/tables/AccessoryMaxlevel.h"
#include "masterdata/tables/AccessoryPassiveskill.h"
#include "masterdata/tables/Message.h"

AccessoryUtil::AccessoryStatusData AccessoryUtil::GetStatus(const UserAccessoryModel* userAccessory)
{
    return userAccessory ? GetStatus(userAccessory->accessoryId, userAccessory->level) : AccessoryStatusData();
}

AccessoryUtil::AccessoryStatusData AccessoryUtil::GetStatus(int accessoryId, int level)
{
    const DTOAccessory& accessory = Master<AccessoryMasterAccessor>().Require(accessoryId);
    const DTOAccessoryGrowth& growth = Master<AccessoryGrowthMasterAccessor>().Require(accessory.growthType);
    // The highest level comes from the rarity, so accessories of one rarity and growth type share
    // the same rule and differ only in their own least and greatest values.
    const StatusGrowth rule{{growth.range1, growth.range2, growth.range3, growth.range4, growth.range5},
                            Master<AccessoryMaxlevelMasterAccessor>().GetAccessoryMaxLevel(accessory.rarity)};
    return rule.At(level, {accessory.hpMin, accessory.attackMin, accessory.guardMin},
                   {accessory.hpMax, accessory.attackMax, accessory.guardMax});
}

AccessoryUtil::AccessoryStatusData AccessoryUtil::GetMinStatus(int accessoryId)
{
    const DTOAccessory& accessory = Master<AccessoryMasterAccessor>().Require(accessoryId);
    // Needs no growth row, because the least values stand in the accessory's own row; WithTotal
    // adds the total that the row does not give.
    return AccessoryStatusData{accessory.hpMin, accessory.attackMin, accessory.guardMin}.WithTotal();
}

AccessoryUtil::AccessoryStatusData AccessoryUtil::GetMaxStatus(int accessoryId)
{
    const DTOAccessory& accessory = Master<AccessoryMasterAccessor>().Require(accessoryId);
    return AccessoryStatusData{accessory.hpMax, accessory.attackMax, accessory.guardMax}.WithTotal();
}

AccessoryUtil::ExpData AccessoryUtil::GetExpData(const UserAccessoryModel& userAccessory)
{
    return LevelProgress::At(Master<AccessoryLevelMasterAccessor>(), userAccessory.level, userAccessory.experience,
                             GetMaxLevel(userAccessory.accessoryId));
}

AccessoryUtil::ExpData AccessoryUtil::GetExpData(int exp)
{
    return LevelProgress::OfTotal(Master<AccessoryLevelMasterAccessor>(), exp);
}

int AccessoryUtil::GetMaxLevel(int accessoryId)
{
    const int rarity = Master<AccessoryMasterAccessor>().Require(accessoryId).rarity;
    return Master<AccessoryMaxlevelMasterAccessor>().GetAccessoryMaxLevel(rarity);
}

int AccessoryUtil::GetMaxNeedExp(const UserAccessoryModel& userAccessory)
{
    const int maxLevel = GetMaxLevel(userAccessory.accessoryId);
    // Both numbers are running totals, not the share within a level: when the highest level takes
    // 5000 and the accessory has 1200, it lacks 3800.
    return Master<AccessoryLevelMasterAccessor>().Require(maxLevel).totalExperience - userAccessory.experience;
}

std::vector<AccessoryUtil::PassiveSkillData> AccessoryUtil::ConvertPassiveSkill(int accessoryId)
{
    const DTOAccessory& accessory = Master<AccessoryMasterAccessor>().Require(accessoryId);
    std::vector<PassiveSkillData> skills;
    // A text like "1-101|20-102" gives skill 101 from level 1 and skill 102 from level 20. Require
    // keeps the pointers from being null, and they point into the master table, not at copies.
    for (const auto& [level, id] : CardUtil::Releases(accessory.passiveLevelSkillId))
        skills.push_back({level, &Master<AccessoryPassiveskillMasterAccessor>().Require(id)});
    return skills;
}

std::vector<AccessoryUtil::PassiveSkillData> AccessoryUtil::GetPassiveSkillData(int accessoryId, int level)
{
    std::vector<PassiveSkillData> skills = ConvertPassiveSkill(accessoryId);
    // A skill that starts at exactly this level stays: with starts at 1 and 20, level 19 keeps one
    // skill and level 20 keeps both.
    std::erase_if(skills, [level](const PassiveSkillData& skill) { return skill.level > level; });
    return skills;
}

std::string AccessoryUtil::GetSortName(AccessorySortType sortType)
{
    switch (sortType)
    {
    case AccessorySortType::Rarity:
        return Message(Msg::SORT_RARITY);
    case AccessorySortType::Level:
        return Message(Msg::SORT_LEVEL);
    case AccessorySortType::Get:
        return Message(Msg::SORT_GET);
    case AccessorySortType::Hp:
        return Message(Msg::COMMON_LABEL_HP);
    case AccessorySortType::Attack:
        return Message(Msg::COMMON_LABEL_ATTACK);
    case AccessorySortType::Defense:
        return Message(Msg::COMMON_LABEL_DEFENSE);
    default:
        return {};
    }
}

std::string AccessoryUtil::InSlot(const std::vector<std::string>& userAccessoryIds, int index)
{
    // Any index but 0 means the second slot. A list with one accessory has size 1, so slot 1 fails
    // the size test and gives an empty text.
    const std::size_t slot = index == 0 ? 0 : 1;
    return slot < userAccessoryIds.size() ? userAccessoryIds[slot] : std::string();
}
