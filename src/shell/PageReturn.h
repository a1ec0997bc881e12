#pragma once

#include "core/util/Door.h"

/// Ends the guided tutorial that may be running.
inline Door<void()> destroyTutorial("destroyTutorial");
/// Opens the top page of the event that was open last.
inline Door<void()> reloadLastEventTop("reloadLastEventTop");

/// Closes all that lies over the page, ends a running tutorial and opens the title page. With `force`, also when it is
/// open already, so that it prepares everything anew.
Task<> ReturnToTitle(bool force);

/// Closes all that lies over the page and opens my page, or the top page of the event that was open last; the title as
/// long as nobody is logged in.
void ReturnToMypage();
void ReturnToEventTop();
