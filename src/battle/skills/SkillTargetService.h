#pragma once

#include "battle/skills/SkillEffect.h"

class InGameBasicStatsBase;
class QuestInGameModelManager;
class QuestInGameRandom;

/// Chooses the units on which an effect acts.
class SkillTargetService
{
public:
    using Targets = std::vector<InGameBasicStatsBase*>;

    /// Whom an enemy picks among too many is drawn from `enemyChoice`, all else from `random`.
    SkillTargetService(const QuestInGameModelManager& model, QuestInGameRandom& random, QuestInGameRandom& enemyChoice)
        : _model(model), _random(random), _enemyChoice(enemyChoice)
    {
    }

    /// The target id of the enemy whom the player has marked, and whom the cards attack first; 0: none.
    int activeTarget = 0;

    /// They are remembered for an effect that aims at those of the one before. Nobody for a main target that there is
    /// not.
    Targets GetTarget(InGameBasicStatsBase& owner, const SkillEffect& effect);
    void ResetLastTarget() { _lastTargets.clear(); }

private:
    Targets Choose(InGameBasicStatsBase& owner, const SkillEffect& effect);
    void Order(Targets& targets, SkillSubTarget subTarget);
    void Limit(Targets& targets, const InGameBasicStatsBase& owner, int count);
    void LetFollowersStepIn(Targets& targets, const InGameBasicStatsBase& owner);

    const QuestInGameModelManager& _model;
    QuestInGameRandom& _random;
    QuestInGameRandom& _enemyChoice;
    Targets _lastTargets;
};
