/*
 * Makes an accessory for battle with its values and the passive skills that its level has
 * released.
 */
#include "battle/units/InGameAccessory.h"

#include "api/userdata/AccessoryUtil.h"
#include "api/userdata/CardUtil.h"
#include "battle/skills/SkillFactoryService.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Accessory.h"
#include "masterdata/tables/AccessoryPassiveskill.h"

InGameAccessory InGameAccessory::Create(int accessoryId, int level)
{
    const DTOAccessory& row = Master<AccessoryMasterAccessor>().Require(accessoryId);
    const auto status = AccessoryUtil::GetStatus(accessoryId, level);
    InGameAccessory accessory{accessoryId, level, row.name, status.hp, status.attack, status.defense};
    // Every skill whose level is reached is added, not just the latest: with releases at 1, 10 and
    // 20, level 12 has the first two.
    for (const auto& [from, skillId] : CardUtil::Releases(row.passiveLevelSkillId))
        if (from <= level)
            accessory.passiveSkills.push_back(
                SkillFactoryService::Create(Master<AccessoryPassiveskillMasterAccessor>().Require(skillId), row.name));
    return accessory;
}
