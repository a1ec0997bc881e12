/*
 * Runs the attack part of a turn: the cards act by attack order, then the enemies in list order,
 * and then the way to the turn end is triggered. An action passes a panic check, yields results
 * from the skill execution and has them shown. After an executed action, isInterrupted and
 * isBattleEnd in the model decide whether the rest is skipped; the turn end reads both flags
 * again.
 */
#include "battle/phases/InGameAttackState.h"

#include "api/userdata/UserCard.h"
#include "battle/Battle.h"
#include "battle/BattleAssets.h"

Task<> InGameAttackState::OnEnter(CancelToken ct)
{
    co_await ProcessAttack(ct);
    if (!model().noDelay())
        co_await battle->Show(&BattleScreen::Pause, 1.0, TimeKind::Game);
    // Reached after an early end of ProcessAttack too, so a decided battle also goes through the
    // turn end, which picks the way out.
    Trigger(ToTurnEnd);
}

Task<> InGameAttackState::ProcessAttack(CancelToken ct)
{
    std::vector<CardData*> cards;
    for (const auto& card : model().cardDataList)
        cards.push_back(card.get());
    // Sorts a local list of pointers, so cardDataList keeps its own order; cards with equal
    // attackOrder stay as listed.
    std::ranges::stable_sort(cards, {}, &CardData::attackOrder);

    Task<> finishing; // a card steps back while the next one steps forward
    for (CardData* card : cards)
    {
        // Tested when the card's turn comes and not while the list is built, so that what earlier
        // actions did to it counts.
        if (card->isDead() || card->isFreeze() || !card->isSkillSelected())
            continue;
        co_await WhenAll(finishing, battle->Show(&BattleScreen::StartAttack, card));
        if (SkillResults failure = CheckPanic(*card); !failure.empty())
        {
            co_await PlayVisualEffects(card, std::move(failure));
            continue;
        }
        co_await ProcessCard(card);
        finishing = battle->Show(&BattleScreen::FinishAttack, card);
        if (model().isTutorial && model().isPauseAttack)
            co_await WaitForTutorial(finishing, ct);
        // The cards' blows may have felled the enemies, so that group is checked; returning here
        // also keeps the enemies from acting.
        if (IsTurnOver(EnemyData::GROUP_ID))
            co_return;
    }
    co_await finishing;

    for (const auto& enemy : model().enemyList)
    {
        if (enemy->isDead() || !enemy->isNextSkillAvailable())
            continue;
        if (SkillResults failure = CheckPanic(*enemy); !failure.empty())
        {
            co_await PlayVisualEffects(enemy.get(), std::move(failure));
            continue;
        }
        co_await ProcessEnemy(enemy.get());
        if (IsTurnOver(CardData::GROUP_ID))
            co_return;
    }
}

Task<> InGameAttackState::ProcessCard(CardData* card)
{
    // Taken first: a card that falls in its own action forgets what it had chosen.
    const std::shared_ptr<ActiveSkill> skill = card->activeSkills()[card->selectedSkillIndex];
    // Counted before the execution, so the use counts even when it yields no results.
    card->skillExecuted[card->selectedSkillIndex]++;
    co_await PlayVisualEffects(card, battle->skillExecution.ExecuteSkill(skill, *card));
    // The skill's own effects have been shown by now; the passive skills that answer it are queued
    // and run before the next unit acts.
    battle->passiveSkill.NotifyActiveSkillExecuted(*card, *skill);
    co_await battle->passiveSkill.ProcessQueue();
}

/// A frozen enemy loses the skill whose turn it is.
Task<> InGameAttackState::ProcessEnemy(EnemyData* enemy)
{
    const std::shared_ptr<ActiveSkill> skill = enemy->GetNextActiveSkill();
    // Empty results make PlayVisualEffects show that the skill could not be executed.
    return PlayVisualEffects(enemy,
                             enemy->isFreeze() ? SkillResults() : battle->skillExecution.ExecuteSkill(skill, *enemy));
}

Task<> InGameAttackState::WaitForTutorial(Task<> finishing, CancelToken ct)
{
    // The card has stepped back before the tutorial learns of the pause. The wait then lasts until
    // isPauseAttack is cleared from elsewhere.
    co_await finishing;
    model().tutorialFlags[TutorialFlag::attackPaused] = 1;
    co_await Until([this] { return !model().isPauseAttack; }, ct);
}

bool InGameAttackState::IsTurnOver(int attackedGroupId)
{
    // An interruption comes first and leaves isBattleEnd as it was; otherwise the flag is written
    // anew with each check.
    if (model().isInterrupted)
        return true;
    model().isBattleEnd = !model().CheckAlive(attackedGroupId);
    return model().isBattleEnd;
}

/// Half of the actions of a unit in panic fail. No result when this one does not.
SkillResults InGameAttackState::CheckPanic(InGameBasicStatsBase& owner)
{
    // A draw of 49 makes the action fail, 50 lets it go ahead. Without panic no number is drawn.
    if (!owner.HasStatusEffect(StatusCondition::Panic) || battle->random().Range(0, 100) >= 50)
        return {};
    const auto skill = SkillFactoryService::CreatePanicFail();
    // The failure takes the form of a normal result with the unit as both owner and target, so
    // PlayVisualEffects can handle it like a skill.
    return {SkillResult::Of({.executeId = battle->skillExecution.GetExecuteId(),
                             .owner = &owner,
                             .target = &owner,
                             .skill = skill,
                             .skillEffect = skill->effects().front()})};
}

Task<> InGameAttackState::PlayVisualEffects(const InGameBasicStatsBase* owner, SkillResults results)
{
    if (results.empty())
        co_return co_await battle->Show(&BattleScreen::PlayNonExecutableSkillVisualEffect, owner);

    const auto skill = std::static_pointer_cast<const ActiveSkill>(results.front()->skill);
    // Voice and movie are looked up inside the lambda, so an exception from at(0) on an empty list
    // also arises within Guard.
    if (owner->isCard())
        co_await battle->Guard([&] { return PlayCardSkillCutIn(static_cast<const CardData&>(*owner), skill); });
    else if (skill->id != 0) // a failure in panic has no text of its own; its miss mark says enough
        co_await battle->Show(&BattleScreen::PlayEnemySkillCutIn, static_cast<const EnemyData*>(owner), skill);
    // PlayVisualEffects takes no arguments, so the results must be handed over before it.
    battle->Tell(&BattleScreen::PrepareVisualEffects, results, true);
    co_await battle->Show(&BattleScreen::PlayVisualEffects);
}

Task<> InGameAttackState::PlayCardSkillCutIn(const CardData& card, std::shared_ptr<const ActiveSkill> skill)
{
    CardSkillCutIn cutIn{card.userCard->imageId, skill};
    // Rank 1 gets a voice, rank 2 one of the card's movies, rank 3 the skill's own movie. Other
    // ranks, and rank 3 with movie number 0, have no cut-in.
    if (skill->skillRank() == 1)
        cutIn.voiceId = battle->random().GetRandom(card.cutInVoices);
    else if (skill->skillRank() == 2) // the tutorial has fetched the first movie only
        cutIn.moviePath = BattleAssets::SkillMoviePath(
            model().isTutorial ? card.skillMovies.at(0) : battle->random().GetRandom(card.skillMovies));
    else if (skill->skillRank() == 3 && skill->skillMovie() != 0)
        cutIn.moviePath = BattleAssets::SkillMoviePath(std::to_string(skill->skillMovie()));
    else
        return {};
    return battle->Show(&BattleScreen::PlayCardSkillCutIn, std::move(cutIn));
}
