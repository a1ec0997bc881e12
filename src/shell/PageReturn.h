#pragma once

#include "core/util/Door.h"

/// Ends the guided tutorial that may be running.
inline Door<void()> destroyTutorial("destroyTutorial");
/// Opens an event's top page, also when it is on screen.
inline Door<void(int eventId)> reloadEventTop("reloadEventTop");

/// Closes all that lies over the page, ends a running tutorial and opens the title page. With `force`, also when it is
/// open already, so that it prepares everything anew.
Task<> ReturnToTitle(bool force);

/// Closes all that lies over the page and opens my page; from the title, where nobody may be logged in and the
/// downloads may just have been deleted, the title.
void ReturnToMypage();
/// The same for the top page of the event to which the page on screen belongs; my page when it belongs to none.
void ReturnToEventTop();
