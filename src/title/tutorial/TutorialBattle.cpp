#include "title/tutorial/TutorialBattle.h"

bool TutorialBattle::RunAction(int)
{
    return false;
}

bool TutorialBattle::Observe(int)
{
    return false;
}

bool TutorialBattle::ForwardTap(int)
{
    return false;
}
