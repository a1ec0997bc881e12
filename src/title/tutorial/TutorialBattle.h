#pragma once

/// The rows of /tutorial that act on the battle; see `TutorialScript`. Each says false of any other row.
namespace TutorialBattle
{

bool RunAction(int rowId);
bool Observe(int rowId);
bool ForwardTap(int rowId);

/// The row has to wait before it shows: a tap that it handed on now would be lost.
bool IsBusy(int rowId);

} // namespace TutorialBattle
