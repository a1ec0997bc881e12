#pragma once

#include "engine/base/Node.h"

class BaseLayoutSceneController;

/// Whether the page is gone, or another one has been asked for. What it shows by itself ends then; its DestroyToken
/// comes later, when the next page is in its place.
bool IsBeingLeft(Ptr<BaseLayoutSceneController> page);

/// For a page that has ended and has nothing left to tap, right after it has asked for the next one. Should that one
/// not open, the other way is tried (to my page, if none is given), and after it the title, which needs no server. It
/// ends, as cancelled, with the page.
Task<> LeaveIfStranded(Ptr<BaseLayoutSceneController> page, std::function<void()> otherWay = {});
