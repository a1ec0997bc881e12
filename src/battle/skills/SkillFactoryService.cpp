/*
 * Turns rows of the skill tables into skill objects, and makes up the few skills that a battle
 * needs without a row. Each public method looks up or receives a row, lets a shared helper fill in
 * what its kind of skill has in common, and adds the rest. The effects of every table skill pass
 * through EffectsOf, while counters, HP suck and panic go through AdHoc. Nothing is kept between
 * calls, so each call returns a new object that its caller may change freely.
 */
#include "battle/skills/SkillFactoryService.h"

#include "battle/EnemyDataUtil.h"
#include "battle/QuestInGameUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/AccessoryPassiveskill.h"
#include "masterdata/tables/BaseBattleEnemy.h"
#include "masterdata/tables/BattleEnemypassiveskill.h"
#include "masterdata/tables/CardActiveskill.h"
#include "masterdata/tables/CardBranchactiveskill.h"
#include "masterdata/tables/CardPassiveskill.h"

namespace
{
constexpr int counterAttackVisualEffect = 10001;
constexpr int hpSuckVisualEffect = 10081;
constexpr int panicFailVisualEffect = 10401;

// Slots of type 0 are empty and are skipped, so an effect's place in the list need not be its
// slot's: the types 5, 0, 7 give two effects, the second from the third slot. A row with nothing
// but empty slots gives an empty list.
SkillEffects EffectsOf(std::span<const SkillEffectSlot> slots)
{
    SkillEffects effects;
    for (const SkillEffectSlot& slot : slots)
        if (slot.skillType != 0)
            effects.push_back(std::make_shared<SkillEffect>(SkillEffect{
                .skillType = SkillEffectType(slot.skillType),
                .attribute = AttributeType(slot.skillAttribute),
                .mainTarget = SkillMainTarget(slot.skillMainTarget),
                .subTarget = SkillSubTarget(slot.skillSubTarget),
                .subTargetValue = slot.skillSubTargetValue,
                .skillNum = slot.skillNum,
                .effectSize = slot.skillEffectSize,
                .effectSubSize = slot.skillEffectSubSize,
                .odds = slot.skillOdds,
                .duration = slot.skillDuration,
                .critical = slot.critical,
                .visualEffectId = slot.skillEffect,
            }));
    return effects;
}

// Takes any row with these fields, which lets a branch row and a plain card skill share it; the
// plain skill simply becomes its own one branch.
BranchSkillData BranchOf(const auto& row)
{
    // The values go by position and must follow the order of the fields in BranchSkillData.
    return {AttributeType(row.attribute), row.skillRank, row.skillMovie, SkillTemplateId(row.tempelateId),
            EffectsOf(row.effects)};
}

/// Branch 0 does nothing.
BranchSkillData CreateBranchData(int id)
{
    // Both arms end up as one temporary row, which lives until BranchOf has returned.
    return BranchOf(id == 0 ? DTOCardBranchactiveskill() : Master<CardBranchactiveskillMasterAccessor>().Require(id));
}

/// The first effect of a branch skill holds its trigger as the size, and "value|branch|branch" as the sub size.
void AddBranches(ActiveSkill& skill, const SkillEffectSlot& slot)
{
    // "5|12|0" gives the trigger value 5, branch 12 first and the empty branch second.
    const auto numbers = QuestInGameUtil::CreateIntListFromString(slot.skillEffectSubSize, false);
    // Checked before the three reads below, which would otherwise run past the end. Numbers after
    // the third are ignored.
    if (numbers.size() < 3)
        throw std::runtime_error(fmt::format("the branch skill {} does not name two branches", skill.id));
    skill.branchTrigger = SkillTrigger(slot.skillEffectSize);
    skill.branchValue = numbers[0];
    skill.branchData = {CreateBranchData(numbers[1]), CreateBranchData(numbers[2])};
}

// Starts a skill with what active and passive ones share; the callers set the remaining fields
// before they hand it out as finished.
template<class Skill>
std::shared_ptr<Skill> Named(int id, std::string name, std::string description)
{
    auto skill = std::make_shared<Skill>();
    skill->id = id;
    skill->name = std::move(name);
    skill->description = std::move(description);
    return skill;
}

// Enemy skills are named by their number, 12 becoming "SKILL12".
std::string EnemySkillName(int id)
{
    return fmt::format("SKILL{}", id);
}

// Shared by cards, accessories and enemies, whose rows have the same fields here. The name and the
// execute type come from the caller, as they differ by source.
std::shared_ptr<PassiveSkill> PassiveSkillOf(const auto& row, std::string name, SkillExecuteType executeType)
{
    auto skill = Named<PassiveSkill>(row.id, std::move(name), row.description);
    skill->executeType = executeType;
    skill->effectList = EffectsOf(row.effects);
    skill->startCondition = PassiveSkillTrigger(row.startCondition);
    skill->conditionValue = row.conditionValue;
    skill->skillCount = row.skillCount;
    // A count of 0 in the table means no limit, so skillCount must not be read as "none left"
    // without looking at this flag.
    skill->isUnlimited = row.skillCount == 0;
    return skill;
}

// Builds a skill with id 0, one branch and one effect. The name goes in brackets: "Counter" gives
// "[Counter]" and "[CounterDesc]".
std::shared_ptr<ActiveSkill> AdHoc(std::string_view name, SkillEffect effect)
{
    auto skill = Named<ActiveSkill>(0, fmt::format("[{}]", name), fmt::format("[{}Desc]", name));
    skill->isNormalAttack = true;
    skill->branchData = {{.effects = {std::make_shared<SkillEffect>(std::move(effect))}}};
    return skill;
}

// The common shape of counter attack and HP suck: one target, odds of 100, and a size that the
// caller has worked out.
std::shared_ptr<ActiveSkill> Counter(SkillEffectType type, SkillMainTarget target, int size, int visualEffectId)
{
    return AdHoc("Counter", {.skillType = type,
                             .mainTarget = target,
                             .subTarget = SkillSubTarget::Everyone,
                             .skillNum = 1,
                             .effectSize = size,
                             .odds = 100,
                             .visualEffectId = visualEffectId});
}
} // namespace

std::shared_ptr<ActiveSkill> SkillFactoryService::CreateFromCardActiveSkillId(int id, bool isNormalAttack)
{
    const DTOCardActiveskill& row = Master<CardActiveskillMasterAccessor>().Require(id);
    auto skill = Named<ActiveSkill>(row.id, row.name, row.description);
    skill->sp = row.sp;
    skill->isNormalAttack = isNormalAttack;
    // The first slot alone decides. A branch skill takes its attribute, rank, movie and effects
    // from the two branch rows, and what its own row says of them is not used.
    if (SkillEffectType(row.effects[0].skillType) == SkillEffectType::Branch)
        AddBranches(*skill, row.effects[0]);
    else
        skill->branchData = {BranchOf(row)};
    return skill;
}

std::shared_ptr<ActiveSkill> SkillFactoryService::CreateFromEnemyActiveSkillId(int eventId, int id)
{
    const BaseDTOBattleEnemyActiveSkill& row = EnemyDataUtil::FindEnemyActiveSkill(eventId, id);
    auto skill = Named<ActiveSkill>(row.id, EnemySkillName(row.id), row.description);
    skill->voice = row.voice;
    // Attribute, rank and movie keep their defaults, as does the skill's SP cost.
    skill->branchData = {{.templateId = SkillTemplateId(row.tempelateId), .effects = EffectsOf(row.effects)}};
    return skill;
}

std::shared_ptr<PassiveSkill> SkillFactoryService::Create(const DTOCardPassiveskill& row)
{
    return PassiveSkillOf(row, row.name, SkillExecuteType::PassiveSkill);
}

std::shared_ptr<PassiveSkill> SkillFactoryService::Create(const DTOAccessoryPassiveskill& row,
                                                          std::string_view accessoryName)
{
    // The skill goes by its accessory's name in brackets, not by one of its own.
    return PassiveSkillOf(row, fmt::format("[{}]", accessoryName), SkillExecuteType::Accessory);
}

std::shared_ptr<PassiveSkill> SkillFactoryService::CreateFromEnemyPassiveSkillId(int id)
{
    auto& table = Master<BattleEnemypassiveskillMasterAccessor>();
    // An empty table goes to Require as well, which throws, because front() of an empty table
    // would be undefined. For a missing id in a filled table the first row is used.
    const auto& row = table.IsExistsId(id) || table.All().empty() ? table.Require(id) : table.All().front();
    // The id and name are those of the row found, so after a fallback they differ from the id
    // asked for.
    return PassiveSkillOf(row, EnemySkillName(row.id), SkillExecuteType::ActiveSkill);
}

std::shared_ptr<ActiveSkill> SkillFactoryService::CreateCounterAttack(int effectSize)
{
    return Counter(SkillEffectType::PercentageAttack, SkillMainTarget::Everyone, effectSize, counterAttackVisualEffect);
}

// The heal is handed over as a fixed amount for the owner, whereas a counter attack's size goes in
// as a percentage.
std::shared_ptr<ActiveSkill> SkillFactoryService::CreateHpSuckHealing(int heal)
{
    return Counter(SkillEffectType::ConstantHeal, SkillMainTarget::Myself, heal, hpSuckVisualEffect);
}

std::shared_ptr<ActiveSkill> SkillFactoryService::CreatePanicFail()
{
    // The effect has a visual effect id and nothing else; its type, target and size stay at their
    // defaults.
    return AdHoc("PanicFail", {.visualEffectId = panicFailVisualEffect});
}
