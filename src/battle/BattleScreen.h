#pragma once

#include "battle/units/InGameBasicStatsBase.h"
#include "engine/base/Clock.h"
#include "engine/base/Task.h"

class CardData;
class EnemyData;
struct TutorialStepPost;
struct TutorialStepResponse;

/// What a card shows before its skill: its picture with a voice, or a movie.
struct CardSkillCutIn
{
    int imageId = 0;
    std::shared_ptr<const ActiveSkill> skill;
    std::string voiceId;
    std::string moviePath; // empty: the picture
};

/// All that a battle knows of its page, in the order in which a battle comes to it. The rules have always acted before
/// they ask for something to be shown. What fails or is cancelled here does not stop the battle, unless the player is
/// on the way to another page.
class BattleScreen
{
public:
    // The start.
    virtual void SetMenuEnable(bool enable) = 0;
    virtual Task<> ShowCardsAndButtons() = 0;
    virtual Task<> PlayStartBattleEffect() = 0;

    // A turn's start.
    /// Puts the cards back to their normal attack, and lets every unit show its passive skills once more.
    virtual Task<> ResetAttackState() = 0;
    /// Of every card.
    virtual Task<> UpdateSp() = 0;
    virtual Task<> ShowTurnStartEffect() = 0;
    virtual void PlayVoice(int voiceId) = 0;
    /// The battle does not wait for it.
    virtual Task<> ShowMessage(std::string text) = 0;

    // The selection. The player sets the cards' `selectedSkillIndex` and swaps their `attackOrder`.
    /// Offers or withdraws the cards and the button that starts the turn.
    virtual Task<> ActivateCommandSelect(bool interactable) = 0;
    /// At once: auto play has chosen for this card.
    virtual void ShowSelectedSkill(const CardData& card) = 0;
    virtual void CloseSkillSelectPanel() = 0;
    virtual void ApplyAttackOrder() = 0;

    // The actions.
    virtual Task<> StartAttack(const CardData* card) = 0;
    virtual Task<> PlayCardSkillCutIn(CardSkillCutIn cutIn) = 0;
    virtual Task<> PlayEnemySkillCutIn(const EnemyData* enemy, std::shared_ptr<const ActiveSkill> skill) = 0;
    /// The results of one use of a skill, never none. Several may be prepared before they are played.
    virtual void PrepareVisualEffects(const SkillResults& results, bool isActiveSkill) = 0;
    virtual Task<> PlayVisualEffects() = 0;
    /// Nothing has come of the unit's action.
    virtual Task<> PlayNonExecutableSkillVisualEffect(const InGameBasicStatsBase* unit) = 0;
    /// May still run while the next card starts.
    virtual Task<> FinishAttack(const CardData* card) = 0;
    virtual Task<> Pause(double seconds, TimeKind kind) = 0;

    // A turn's end.
    /// One after the other for a unit; the units of one side side by side.
    virtual Task<> PlayTurnEndEffect(VisualEffectQueueData effect) = 0;
    /// Before and after an enemy moves to its next phase.
    virtual Task<> PlayStopperCutIn(const EnemyData* enemy) = 0;
    virtual Task<> ChangeDefaultMovie(const EnemyData* enemy) = 0;

    // The end.
    virtual Task<> PlayClearBattleEffect() = 0;
    /// Tells the server that the tutorial's battle is over. Null when it refuses.
    virtual Task<std::shared_ptr<const TutorialStepResponse>> UpdateTutorialClear(TutorialStepPost post) = 0;
    /// Whether another page is on its way already.
    virtual bool IsSceneChanging() const = 0;
    /// Leaves for the page that BattleExit names.
    virtual Task<> QuestEnd() = 0;

protected:
    ~BattleScreen() = default;
};
