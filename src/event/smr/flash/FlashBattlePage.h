#pragma once

#include "shell/page/BaseLayoutSceneController.h"

/// The ways between the pages of a flash battle. That it has ended is told at the next of them, not at once.
namespace EventSmrFlashBattleBaseLayoutSceneUtil
{

/// Opens a page that leads further into the flash battle, if that still runs.
void ProcessScene(SceneSchedulerPtr scheduler, int eventId);
Task<> ShowFlashBattleEndDialogAndForceProcessSceneToEventTop(int eventId);
/// Afterwards only to a page that needs no flash battle.
Task<> OnClickBack(int eventId);

} // namespace EventSmrFlashBattleBaseLayoutSceneUtil

class EventSmrFlashBattleBaseLayoutSceneController : public BaseLayoutSceneController
{
public:
    Task<> OnClickBack() override;

protected:
    int EventId() const;
    void ProcessScene(SceneSchedulerPtr scheduler) const;
};
