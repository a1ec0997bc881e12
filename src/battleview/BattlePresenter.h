/*
 * Connects the battle's rules to its screen. The scene controller passes this component to the
 * Battle it creates, and the rules speak to it through the BattleScreen interface, without knowing
 * the view classes. Calls that take time return a Task, so the rules can wait for an effect to end
 * before the next step; the void calls give them nothing to wait for. The data passed in are the
 * rules' own cards, enemies and units, for which the matching views have to be found here.
 */
#pragma once

#include "battle/BattleScreen.h"
#include "engine/base/Node.h"

class BaseText;
class QuestEnemy;
class QuestIngameLayoutSceneController;
class QuestInGameViewManager;
class QuestMemberBase;
class SkillVisualEffectService;

/// The page as the rules know it: hands each thing that they tell to the part of the screen that shows it.
class BattlePresenter final : public Component, public BattleScreen
{
public:
    void SetMenuEnable(bool enable) override;
    Task<> ShowCardsAndButtons() override;
    Task<> PlayStartBattleEffect() override;
    Task<> ResetAttackState() override;
    Task<> UpdateSp() override;
    Task<> ShowTurnStartEffect() override;
    void PlayVoice(int voiceId) override;
    Task<> ShowMessage(std::string text) override;
    Task<> ActivateCommandSelect(bool interactable) override;
    void ShowSelectedSkill(const CardData& card) override;
    void CloseSkillSelectPanel() override;
    void ApplyAttackOrder() override;
    Task<> StartAttack(const CardData* card) override;
    Task<> PlayCardSkillCutIn(CardSkillCutIn cutIn) override;
    Task<> PlayEnemySkillCutIn(const EnemyData* enemy, std::shared_ptr<const ActiveSkill> skill) override;
    void PrepareVisualEffects(const SkillResults& results, bool isActiveSkill) override;
    Task<> PlayVisualEffects() override;
    Task<> PlayNonExecutableSkillVisualEffect(const InGameBasicStatsBase* unit) override;
    Task<> FinishAttack(const CardData* card) override;
    Task<> Pause(double seconds, TimeKind kind) override;
    Task<> PlayTurnEndEffect(VisualEffectQueueData effect) override;
    Task<> PlayStopperCutIn(const EnemyData* enemy) override;
    Task<> ChangeDefaultMovie(const EnemyData* enemy) override;
    Task<> PlayClearBattleEffect() override;
    Task<std::shared_ptr<const TutorialStepResponse>> UpdateTutorialClear(TutorialStepPost post) override;
    // The scene controller asks this after its waits, and does not start the battle once it is
    // true.
    bool IsSceneChanging() const override;
    // Also the way out when the server does not accept the start: the controller then awaits this
    // instead of starting the phases.
    Task<> QuestEnd() override;

    FIELDS(Component, _controller, _skillVisualEffect, _turnText)

protected:
    void Created() override;

private:
    Task<> Leave();
    QuestInGameViewManager& screen() const;
    QuestEnemy& ViewOf(const EnemyData& enemy) const;
    /// When the effects fail, the units go straight to what the rules hold.
    Task<> OrCatchUp(Task<> effects, std::vector<Ptr<QuestMemberBase>> views);

    Ptr<QuestIngameLayoutSceneController> _controller;
    Ptr<SkillVisualEffectService> _skillVisualEffect;
    Ptr<BaseText> _turnText;
};
