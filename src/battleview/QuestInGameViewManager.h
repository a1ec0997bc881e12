#pragma once

#include "api/localsave/LocalSaveQuestInGame.h"
#include "battle/BattleScreen.h"
#include "engine/base/Node.h"

class BaseAsyncImage;
class BaseText;
class BaseTextButton;
class Battle;
class QuestCardMember;
class QuestEnemy;
class QuestInGameStateMachineComponent;
class SkillSelectPanel;
class SkillVisualEffectService;
namespace engine
{
class Image;
}

/// The battle's screen: shows what the rules tell, and hands them what the player does.
class QuestInGameViewManager final : public Component, public BattleScreen
{
public:
    /// Whether another page has taken the battle page's place, or is about to.
    std::function<bool()> isPageLeft;

    Task<> Init(std::shared_ptr<Battle> battle);
    /// While high speed is disallowed, it only shows on the button.
    void SetGameSpeed(InGameSpeed speed);

    void OnClickStart();
    void OnClickAuto();
    void OnClickSpeed();
    Task<> OnClickMenu();
    void OnClickGround() { CloseSkillSelectPanel(); }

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
    bool IsSceneChanging() const override { return isPageLeft(); }
    Task<> QuestEnd() override;

    FIELDS(Component, _phases, _background, _cardModel, _enemyModel, _plates, _skillPanel, _effects, _buttons,
           _startButton, _autoButton, _speedButton, _menuButton, _turnText, _message, _banner, _cutInLayer)

protected:
    void Destroyed() override { Clock::SetScale(1); }

private:
    QuestCardMember& ViewOf(const CardData& card) const;
    QuestEnemy& ViewOf(const EnemyData& enemy) const;
    void OnClickCard(QuestCardMember& view);
    void OnDropCard(QuestCardMember& view, int attackOrder);
    void OnClickEnemy(const QuestEnemy& view);
    void SyncAll();
    void StepAllBack();
    Task<> ShowBanner(std::string text, double seconds);
    /// Lets a node stand so long; it then fades and ends.
    Task<> ShowFor(Ptr<Node> node, double seconds);

    Ptr<QuestInGameStateMachineComponent> _phases;
    Ptr<BaseAsyncImage> _background;
    Ptr<Node> _plates;
    Ptr<SkillSelectPanel> _skillPanel;
    Ptr<SkillVisualEffectService> _effects;
    Ptr<Node> _buttons;
    Ptr<Node> _startButton;
    Ptr<BaseTextButton> _autoButton;
    Ptr<BaseTextButton> _speedButton;
    Ptr<Node> _menuButton;
    Ptr<BaseText> _turnText;
    // These are hidden, and copied for each use.
    Ptr<Node> _cardModel;
    Ptr<Node> _enemyModel;
    Ptr<Node> _message;
    Ptr<Node> _banner;
    Ptr<Node> _cutInLayer;

    std::shared_ptr<Battle> _battle;
    std::vector<Ptr<QuestCardMember>> _cards;
    std::vector<Ptr<QuestEnemy>> _enemies;
    Ptr<Node> _shownMessage;
    bool _isMenuEnabled = false;
    bool _isMenuOpen = false;
};
