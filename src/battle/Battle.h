#pragma once

#include "battle/ApiResponseCache.h"
#include "battle/BattleScreen.h"
#include "battle/QuestInGameModelManager.h"
#include "battle/QuestInGameRandom.h"
#include "battle/QuestIngameInput.h"
#include "battle/skills/DamageUtil.h"
#include "battle/skills/PassiveSkillService.h"
#include "battle/skills/SkillExecutionService.h"
#include "battle/skills/SkillFactoryService.h"
#include "battle/skills/SkillTargetService.h"

/// Where a battle's chance comes from.
struct BattleChance
{
    std::shared_ptr<QuestInGameRandom> own = std::make_shared<QuestInGameRandom>();
    std::shared_ptr<QuestInGameRandom> enemyChoice = std::make_shared<QuestInGameRandom>(); // of its targets
};

/// One battle: its state, the rules that act on it, and its way to the screen. Units and skills live as long as it
/// does, so whoever reads them after a wait keeps a share of it.
class Battle
{
    const BattleChance _chance; // first, because the rules refer to it

public:
    /// Sets the battle up; throws a std::runtime_error when the tables or the deck lack something for it.
    Battle(const QuestIngameInput& input, BattleScreen& screen, BattleChance chance = {});
    ~Battle();

    const QuestIngameInput input;
    QuestInGameModelManager model;
    DamageUtil damage;
    SkillTargetService skillTarget;
    SkillExecutionService skillExecution;
    PassiveSkillService passiveSkill;
    ApiResponseCache lastApiResponse;
    int eventBonusRate = 0;          // at which an event pays its points: the answer may bring cards that raise it
    bool isOfflineMode = false;      // it tells the server nothing and saves nothing
    bool isTargetingEnabled = false; // while the player chooses

    QuestInGameRandom& random() const { return *_chance.own; }

    /// A tap on an enemy marks it, or takes its mark off; `skillTarget.activeTarget` tells which is marked then. Only
    /// while the player chooses. An enemy that falls loses the mark.
    void SetTarget(const EnemyData& enemy);

    /// The page is gone: the screen is called no more, and what waits for it ends.
    void Close() { _closed.Cancel(); }
    CancelToken CloseToken() const { return _closed.Token(); }

    /// The ways in which the rules call the screen, for what takes time and for what does not:
    ///     co_await battle.Show(&BattleScreen::StartAttack, card);
    template<class... Parameters, class... Arguments>
    Task<> Show(Task<> (BattleScreen::*method)(Parameters...), Arguments&&... arguments)
    {
        return Guard([&] { return (_screen.*method)(std::forward<Arguments>(arguments)...); });
    }
    template<class... Parameters, class... Arguments>
    void Tell(void (BattleScreen::*method)(Parameters...), Arguments&&... arguments)
    {
        Guard(
            [&]
            {
                (_screen.*method)(std::forward<Arguments>(arguments)...);
                return Task<>();
            })
            .Forget();
    }
    /// Runs what the battle can go on without, starting at once. Its failure is logged.
    Task<> Guard(std::function<Task<>()> show);

    /// For whoever finds that what they waited for was cancelled, as by an error's popup. Ends as cancelled when the
    /// player is on the way to another page, or the page is gone; otherwise the battle has to go on.
    Task<> StopIfLeaving() const;

    /// For the few calls whose answer counts. Throws Cancelled once the page is gone.
    BattleScreen& screen() const;

private:
    BattleScreen& _screen;
    CancelSource _closed;
    std::vector<Subscription> _watches;
};
