/*
 * Collects the passive skills of registered cards and runs them in batches. Register fills one
 * flat list of card and skill pairs and subscribes to the card's changes. Each notification then
 * goes through Queue, which copies the matching pairs into the waiting queue, and ProcessQueue
 * empties that queue in a fixed order. A notification never runs a skill itself, so what a running
 * skill changes can only add to the next batch.
 */
#include "battle/skills/PassiveSkillService.h"

#include "battle/Battle.h"

using Trigger = PassiveSkillTrigger;

// A skill whose own effects set it off twice would double with every action, until a turn never ends. No fair turn
// comes near this.
constexpr int mostTimesInQueue = 50;

// The list and the watches keep the address of the card, so it must stay in place while they are
// in use. A second call for the same card would list its skills twice.
void PassiveSkillService::Register(CardData& card)
{
    const auto add = [&](const PassiveSkills& skills)
    {
        for (const auto& skill : skills)
        {
            // Set for every skill, though only TurnSpan reads it. With a value of 2 in turn 1 the
            // skill is first due in turn 1 + 2 + 1 = 4.
            skill->UpdateNextTriggerTurn(_battle.model.currentTurn);
            _skillLists.push_back({&card, skill});
        }
    };
    add(card.passiveSkills());
    for (const InGameAccessory& accessory : card.accessories)
        add(accessory.passiveSkills);

    _watches.push_back(card.hpProperty().SubscribeToChanges([this, &card](int) { NotifyHpChanged(card); }));
    _watches.push_back(card.spProperty().SubscribeToChanges([this, &card](int) { NotifySpChanged(card); }));
    _watches.push_back(card.onPostAddStatusEffect.Subscribe([this, &card](auto&) { NotifyStatusEffectAdded(card); }));
}

template<class Test>
void PassiveSkillService::Queue(const CardData* owner, Test test)
{
    // The limit counts entries of this very skill object, so one skill that feeds itself cannot
    // crowd out the others.
    for (const SkillData& data : _skillLists)
        if ((!owner || data.owner == owner) && !data.skill->isDisabled() && test(*data.skill) &&
            std::ranges::count(_executeQueue, data.skill, &SkillData::skill) < mostTimesInQueue)
            _executeQueue.push_back(data);
}

void PassiveSkillService::NotifyGameStart()
{
    Queue(nullptr,
          [this](const PassiveSkill& skill)
          {
              return skill.startCondition == Trigger::Member &&
                     _battle.model.IsGroupMember(CardData::GROUP_ID, skill.conditionValue);
          });
}

void PassiveSkillService::NotifyTurnStart()
{
    Queue(nullptr,
          [turn = _battle.model.currentTurn](const PassiveSkill& skill)
          {
              // TurnPassed with a value of 3 holds at each start from turn 4 on. A TurnSpan skill
              // stays due until it has run, because only Execute moves its next turn on.
              return (skill.startCondition == Trigger::TurnPassed && turn > skill.conditionValue) ||
                     (skill.startCondition == Trigger::TurnSpan && turn >= skill.nextTriggerTurn);
          });
}

void PassiveSkillService::NotifyActiveSkillExecuted(const CardData& owner, const ActiveSkill& executed)
{
    Queue(&owner,
          [&executed](const PassiveSkill& skill)
          {
              // A normal attack is settled here, so it never reaches the value 0 below that
              // accepts any skill.
              if (executed.isNormalAttack)
                  return skill.startCondition == Trigger::NormalAttack;
              return skill.startCondition == Trigger::ActiveSkill &&
                     (skill.conditionValue == 0 || skill.conditionValue == executed.id);
          });
}

void PassiveSkillService::NotifyHpChanged(const CardData& owner)
{
    // Queued on each change that leaves the HP low enough, a heal included, and not only when the
    // limit is crossed.
    const float percent = static_cast<float>(owner.hp()) * 100 / static_cast<float>(owner.maxHp);
    Queue(&owner, [percent](const PassiveSkill& skill)
          { return skill.startCondition == Trigger::Hp && percent <= static_cast<float>(skill.conditionValue); });
}

void PassiveSkillService::NotifySpChanged(const CardData& owner)
{
    Queue(&owner,
          [sp = owner.sp(), turn = _battle.model.currentTurn](const PassiveSkill& skill)
          {
              return (skill.startCondition == Trigger::SpGraterThanOrEqual && sp >= skill.conditionValue) ||
                     (skill.startCondition == Trigger::SpLessThanOrEqual && sp <= skill.conditionValue && turn <= 1);
          });
}

void PassiveSkillService::NotifyStatusEffectAdded(const CardData& owner)
{
    Queue(&owner,
          [&owner](const PassiveSkill& skill)
          {
              return skill.startCondition == Trigger::NegativeStatuses &&
                     owner.HasStatusEffect(StatusCondition(skill.conditionValue));
          });
}

Task<> PassiveSkillService::ProcessQueue()
{
    // Swapped out first: skills that run below may queue others, which must not grow the vector
    // that the loop walks.
    std::vector<SkillData> queue = std::exchange(_executeQueue, {});
    if (queue.empty())
        return {};
    // Cards go by attack order, then by target id. Within a card its own skills come before those
    // of accessories, as false sorts before true, and then attacks, heals and others. Equal
    // entries keep the order in which they were queued.
    std::ranges::stable_sort(queue, {},
                             [](const SkillData& data)
                             {
                                 return std::tuple(data.owner->attackOrder, data.owner->targetId,
                                                   data.skill->executeType == SkillExecuteType::Accessory,
                                                   data.skill->GetSkillEffectCategory());
                             });
    for (const SkillData& data : queue)
        Execute(data);
    return _battle.Show(&BattleScreen::PlayVisualEffects);
}

/// A use is lost also when nothing comes of it.
void PassiveSkillService::Execute(const SkillData& data)
{
    PassiveSkill& skill = *data.skill;
    // A skill with one use left may wait twice; the second entry ends here.
    if (skill.isDisabled())
        return;
    const SkillResults results = _battle.skillExecution.ExecuteSkill(data.skill, *data.owner);
    if (!results.empty())
        _battle.Tell(&BattleScreen::PrepareVisualEffects, results, false);
    // The span counts from the turn in which the skill ran, not from the one in which it was due.
    skill.UpdateNextTriggerTurn(_battle.model.currentTurn);
    if (!skill.isUnlimited)
        skill.skillCount--;
}
