#pragma once

/// The rows of /tutorial that act on the battle; see `TutorialScript`. Each says false of any other row.
namespace TutorialBattle
{

bool RunAction(int rowId);
bool Observe(int rowId);
bool ForwardTap(int rowId);

} // namespace TutorialBattle
