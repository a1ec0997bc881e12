#pragma once

#include "api/localsave/LocalSaveQuestInGame.h"
#include "battle/units/CardData.h"
#include "battle/units/EnemyData.h"

struct BattleInfo;
struct QuestIngameInput;

/// How the tutorial and its battle wait for each other. The tutorial's tables name them by these numbers.
namespace TutorialFlag
{
constexpr int secondTurn = 1; // its selection is open
constexpr int attackPaused = 2;
constexpr int stopperHandled = 3;
constexpr int stopperExplained = 4; // the one that the tutorial sets
constexpr int thirdTurn = 5;
} // namespace TutorialFlag

/// The state of one battle.
class QuestInGameModelManager
{
public:
    /// From the tables and the player's deck. Throws a std::runtime_error when something that it needs is missing.
    explicit QuestInGameModelManager(const QuestIngameInput& input);

    // The stage.
    int turnSp = 1; // what every card gains at a turn's start
    std::string backgroundName;
    std::string bgmName;
    std::vector<std::unique_ptr<CardData>> cardDataList; // in the deck's order
    std::vector<std::unique_ptr<EnemyData>> enemyList;

    // How far it has come.
    int currentTurn = 0;
    bool isInterrupted = false; // an enemy has reached the end of a phase
    bool isBattleEnd = false;
    bool isClear = false;
    bool isRetire = false;

    // How it is played.
    const bool isTutorial;
    std::map<int, int> tutorialFlags;
    bool isPauseAttack = false; // the tutorial holds the battle after a card's action
    InGameSpeed gameSpeed = InGameSpeed::Normal;
    bool isHighSpeedDisallowed = false; // while the menu is open, and from the end on

    // Why the server has not taken its start or its end.
    bool isRefused = false;
    int lastApiErrorCode = 0; // 0: the player has been told already
    std::string lastApiErrorMessage;

    /// The cards and then the enemies, by their target ids.
    const std::vector<InGameBasicStatsBase*>& units() const { return _units; }
    /// Fallen ones count too.
    bool IsGroupMember(int groupId, int memberId) const;
    bool CheckAlive(int groupId) const;
    int survivedNumber() const;

    bool isFirstTurn() const { return currentTurn == 1; }
    bool isEventOver() const { return lastApiErrorCode == 600301; }

    bool isAutoPlay() const { return _isAutoPlay; }
    bool isAutoPlayUsed() const { return _isAutoPlayUsed; }
    void SetAutoPlay(bool on);

    bool isHighSpeed() const { return gameSpeed != InGameSpeed::Normal; }
    /// At the highest speed a battle does without pauses, skill voices, skill movies and homing effects.
    bool noDelay() const { return gameSpeed == InGameSpeed::HighSpeed3X; }
    bool noSkillVoice() const { return noDelay(); }
    bool noSkillMovie() const { return noDelay(); }
    bool homingMode() const { return !noDelay(); }

private:
    void InitStage(const BattleInfo& stage);
    void InitCards(int deckNo, int eventId);
    void NumberUnits();

    std::vector<InGameBasicStatsBase*> _units;
    bool _isAutoPlay = false;
    bool _isAutoPlayUsed = false;
};
