/*
 * Opens the selection to the player, or picks a skill for each card able to act when auto play is
 * on. Auto play is tested on entry and again in OnUpdate, so it can be switched on in the middle
 * of a selection. OnExit closes the commands, the menu and the targeting again, whichever way
 * leads out.
 */
#include "battle/phases/InGameSelectState.h"

#include "battle/Battle.h"

Task<> InGameSelectState::OnEnter(CancelToken)
{
    if (model().isAutoPlay())
        co_return ExecuteAutoPlay();

    co_await battle->Show(&BattleScreen::ActivateCommandSelect, true);
    battle->isTargetingEnabled = true;
    battle->Tell(&BattleScreen::SetMenuEnable, true);
    if (model().isTutorial && model().currentTurn == 2)
        model().tutorialFlags[TutorialFlag::secondTurn] = 1;
    if (model().isTutorial && model().currentTurn == 3)
        model().tutorialFlags[TutorialFlag::thirdTurn] = 1;
}

Task<> InGameSelectState::OnUpdate(CancelToken)
{
    if (model().isAutoPlay())
        ExecuteAutoPlay();
    return {};
}

Task<> InGameSelectState::OnExit(CancelToken)
{
    // Cleared before the waiting below, because the component's Retire takes this flag as the sign
    // of an open selection.
    battle->isTargetingEnabled = false;
    battle->Tell(&BattleScreen::CloseSkillSelectPanel);
    battle->Tell(&BattleScreen::SetMenuEnable, false);
    co_await battle->Show(&BattleScreen::ActivateCommandSelect, false);
    battle->Tell(&BattleScreen::ApplyAttackOrder);
    model().isInterrupted = false; // a phase's end that a passive skill has brought about waits for the turn's end
}

void InGameSelectState::ExecuteAutoPlay()
{
    for (const auto& card : model().cardDataList)
    {
        if (card->isDead() || card->isFreeze())
            continue;
        card->selectedSkillIndex = ChooseSkill(*card);
        battle->Tell(&BattleScreen::ShowSelectedSkill, *card);
    }
    Trigger(ToAttack);
}

/// The first of the dearest skills that the card can use and that have a target; -1 when there is none.
int InGameSelectState::ChooseSkill(CardData& card) const
{
    int chosen = -1;
    int chosenCost = -1;
    for (int index = 0; index < std::ssize(card.activeSkills()); index++)
    {
        const ActiveSkill& skill = *card.activeSkills()[index];
        // With 5 SP and costs of 0, 3, 3 and 6, index 1 is chosen: 0 beats the initial -1, 3 beats
        // 0, the second 3 is not dearer and 6 is too much. Targets are looked up last, for skills
        // that pass the other tests.
        if (skill.sp <= card.sp() && skill.sp > chosenCost && !skill.isDisabled() && CheckTargetsAvailable(card, skill))
        {
            chosen = index;
            chosenCost = skill.sp;
        }
    }
    return chosen;
}

bool InGameSelectState::CheckTargetsAvailable(CardData& owner, const ActiveSkill& skill) const
{
    // Reset so that a skill is judged without the target left by the one before. One effect with a
    // target is enough.
    battle->skillTarget.ResetLastTarget();
    return std::ranges::any_of(skill.effects(), [&](const auto& effect)
                               { return !battle->skillTarget.GetTarget(owner, *effect).empty(); });
}
