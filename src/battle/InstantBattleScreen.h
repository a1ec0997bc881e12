/*
 * Answers each call of a battle's presentation at once: whatever would show or play something does
 * nothing, and whatever would be awaited gives back a default-constructed task. The battle can so
 * go through the same BattleScreen calls as with a real display, without waiting for animations or
 * input. The class adds no fields, so no override here depends on an earlier call.
 */
#pragma once

#include "api/endpoints/TutorialRequests.h"
#include "battle/BattleScreen.h"

/// Shows nothing and takes no time: with it a battle on auto play is over when its start returns.
class InstantBattleScreen : public BattleScreen
{
public:
    virtual ~InstantBattleScreen() = default;

    void SetMenuEnable(bool) override {}
    Task<> ShowCardsAndButtons() override { return {}; }
    Task<> PlayStartBattleEffect() override { return {}; }
    Task<> ResetAttackState() override { return {}; }
    Task<> UpdateSp() override { return {}; }
    Task<> ShowTurnStartEffect() override { return {}; }
    void PlayVoice(int) override {}
    Task<> ShowMessage(std::string) override { return {}; }
    Task<> ActivateCommandSelect(bool) override { return {}; }
    void ShowSelectedSkill(const CardData&) override {}
    void CloseSkillSelectPanel() override {}
    void ApplyAttackOrder() override {}
    Task<> StartAttack(const CardData*) override { return {}; }
    Task<> PlayCardSkillCutIn(CardSkillCutIn) override { return {}; }
    Task<> PlayEnemySkillCutIn(const EnemyData*, std::shared_ptr<const ActiveSkill>) override { return {}; }
    void PrepareVisualEffects(const SkillResults&, bool) override {}
    Task<> PlayVisualEffects() override { return {}; }
    Task<> PlayNonExecutableSkillVisualEffect(const InGameBasicStatsBase*) override { return {}; }
    Task<> FinishAttack(const CardData*) override { return {}; }
    Task<> Pause(double, TimeKind) override { return {}; }
    Task<> PlayTurnEndEffect(VisualEffectQueueData) override { return {}; }
    Task<> PlayStopperCutIn(const EnemyData*) override { return {}; }
    Task<> ChangeDefaultMovie(const EnemyData*) override { return {}; }
    Task<> PlayClearBattleEffect() override { return {}; }
    // The posted step is ignored and nothing is sent from here. The result is a fresh default
    // response and not a null pointer, so a caller that reads it has an object to look at.
    Task<std::shared_ptr<const TutorialStepResponse>> UpdateTutorialClear(TutorialStepPost) override
    {
        co_return std::make_shared<TutorialStepResponse>();
    }
    // Constant, since no override here starts a change of scene.
    bool IsSceneChanging() const override { return false; }
    Task<> QuestEnd() override { return {}; }
};
