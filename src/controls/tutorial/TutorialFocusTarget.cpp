/*
 * Puts marks with an id on controls and finds them again by that id. Marking a control twice keeps
 * its one mark with the newer id, while several controls may share an id, so a search can return
 * none or many.
 */
#include "controls/tutorial/TutorialFocusTarget.h"

#include "engine/base/ComponentClass.h"

COMPONENT(TutorialFocusTarget)

TutorialFocusTarget& TutorialFocusTarget::Mark(Node& control, int id)
{
    auto* present = control.Get<TutorialFocusTarget>();
    TutorialFocusTarget& target = present ? *present : control.Add<TutorialFocusTarget>();
    target.SetId(id);
    return target;
}

std::vector<TutorialFocusTarget*> TutorialFocusTarget::FindAll(int id)
{
    std::vector<TutorialFocusTarget*> targets;
    Tree::Root().CollectInChildren(targets, false);
    std::erase_if(targets, [id](const TutorialFocusTarget* target) { return target->GetId() != id; });
    return targets;
}
