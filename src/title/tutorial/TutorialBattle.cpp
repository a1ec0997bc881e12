/*
 * Connects rows of the tutorial to the battle on screen. `Observe` polls flags in the battle's
 * model, `RunAction` writes to the model, `ForwardTap` stands in for the player's touch, and
 * `IsBusy` holds a row back until such a touch would count. The page is looked up anew on each
 * call, so nothing here outlives a change of page.
 */
#include "title/tutorial/TutorialBattle.h"

#include "battle/QuestInGameModelManager.h"
#include "battleview/QuestIngameLayoutSceneController.h"
#include "battleview/units/QuestCardMemberGroup.h"
#include "battleview/units/SkillSelectPanel.h"
#include "rules/TutorialManager.h"

using enum TutorialDefine::TutorialId;

namespace
{

/// Null on any other page, and before the battle is set up.
QuestInGameModelManager* Model()
{
    const auto* page = Tree::FindFirst<QuestIngameLayoutSceneController>();
    return page && page->battle() ? &page->modelManager() : nullptr;
}

// No battle, a flag never set and a flag set to 0 all give false.
bool CheckIngameFlag(int flag)
{
    const QuestInGameModelManager* model = Model();
    return model && model->tutorialFlags.contains(flag) && model->tutorialFlags.at(flag) != 0;
}

} // namespace

bool TutorialBattle::RunAction(int rowId)
{
    if (rowId != QUEST_INGAME_TURN2_RESUME_ATTACK && rowId != QUEST_INGAME_TURN2_EXPLAIN_MESSAGE)
        return false;
    if (QuestInGameModelManager* model = Model())
    {
        if (rowId == QUEST_INGAME_TURN2_RESUME_ATTACK)
            model->isPauseAttack = false;
        else
            model->tutorialFlags[TutorialFlag::stopperExplained] = 1;
    }
    // The row is claimed even without a battle, so `TutorialScript::RunAction` looks for no page
    // to open.
    return true;
}

bool TutorialBattle::Observe(int rowId)
{
    switch (rowId)
    {
    case QUEST_INGAME_TURN2_START_TURN:
        return CheckIngameFlag(TutorialFlag::secondTurn);
    case QUEST_INGAME_TURN2_PAUSE_ATTACK:
        // Repeated on each poll until the flag comes up; the pause lasts until `RunAction` gets
        // QUEST_INGAME_TURN2_RESUME_ATTACK.
        if (QuestInGameModelManager* model = Model())
            model->isPauseAttack = true;
        return CheckIngameFlag(TutorialFlag::attackPaused);
    case QUEST_INGAME_TURN2_STOPPER_END:
        return CheckIngameFlag(TutorialFlag::stopperHandled);
    case QUEST_INGAME_TURN3_TURN_START:
        return CheckIngameFlag(TutorialFlag::thirdTurn);
    default:
        return false;
    }
}

bool TutorialBattle::ForwardTap(int rowId)
{
    auto* cards = Tree::FindFirst<QuestCardMemberGroup>();
    if (!cards)
        return false;
    switch (rowId)
    {
    case QUEST_INGAME_TURN2_SELECT_MEMBER:
        cards->SelectMember(0).Forget();
        return true;
    case QUEST_INGAME_TURN3_SELECT_MEMBER:
        cards->SelectMember(1).Forget();
        return true;
    case QUEST_INGAME_TURN2_SELECT_SKILL:
    case QUEST_INGAME_TURN2_DECIDE_SKILL:
    case QUEST_INGAME_TURN3_SELECT_SKILL:
    case QUEST_INGAME_TURN3_DECIDE_SKILL:
        // Selecting and deciding are the same click, given once by each of the two rows.
        cards->skillSelectPanel().OnClickSkill(1);
        return true;
    default:
        return false;
    }
}

bool TutorialBattle::IsBusy(int rowId)
{
    const auto* cards = Tree::FindFirst<QuestCardMemberGroup>();
    // Relies on the order of the ids: a new one placed between these two counts as part of the
    // attack and is never held back.
    const bool isDuringAttack = rowId >= QUEST_INGAME_TURN2_PAUSE_ATTACK && rowId <= QUEST_INGAME_TURN3_TURN_START;
    if (!cards || isDuringAttack)
        return false;
    const SkillSelectPanel& panel = cards->skillSelectPanel();
    return !cards->isEnabled() || panel.isAnimating() || panel.isOpen() != panel.isOpenFinal();
}
