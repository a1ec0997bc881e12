#pragma once

class TutorialController;

/// What rows of /tutorial do beyond showing their unit, by their ids. Most have nothing here.
namespace TutorialScript
{

/// At the row's end: mostly the change to the page on which its step is played.
void RunAction(int rowId);

/// Whether what an observing row waits for has happened.
bool Observe(int rowId, TutorialController& controller);
/// Whether the page takes touches meanwhile.
bool LetsPlayerAct(int rowId);

/// Does what a tap on the row's control stands for. False where that is the click of its button.
bool ForwardTap(int rowId);

} // namespace TutorialScript
