#pragma once

#include "battle/skills/Skill.h"
#include "engine/base/Event.h"
#include "engine/base/Task.h"

class Battle;
class CardData;

/// The passive skills of the cards and their accessories. One that is set off waits in a queue, as often as it was set
/// off, until the turn's start or the end of a card's action. The enemies' never run.
class PassiveSkillService
{
public:
    explicit PassiveSkillService(Battle& battle) : _battle(battle) {}

    /// Takes the card's skills, and from now on watches its HP, SP and statuses.
    void Register(CardData& card);

    void ClearQueue() { _executeQueue.clear(); }

    void NotifyGameStart();
    void NotifyTurnStart();
    void NotifyActiveSkillExecuted(const CardData& owner, const ActiveSkill& executed);

    /// Runs all that wait before it shows any of them. What they set off waits for the next time.
    Task<> ProcessQueue();

private:
    struct SkillData
    {
        CardData* owner;
        std::shared_ptr<PassiveSkill> skill;
    };

    void NotifyHpChanged(const CardData& owner);
    void NotifySpChanged(const CardData& owner);
    void NotifyStatusEffectAdded(const CardData& owner);

    /// Queues the skills for which the test holds; of that owner only, unless it is null.
    template<class Test>
    void Queue(const CardData* owner, Test test);
    void Execute(const SkillData& data);

    Battle& _battle;
    std::vector<SkillData> _skillLists;
    std::vector<SkillData> _executeQueue;
    std::vector<Subscription> _watches;
};
