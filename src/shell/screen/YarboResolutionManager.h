#pragma once

#include "core/corelib/Singleton.h"
#include "engine/base/Task.h"

class CanvasInitializer;

/// Turns the screen between landscape and portrait, and what lies on it with it.
class YarboResolutionManager : public Singleton<YarboResolutionManager>
{
public:
    Task<> SetResolution(bool isLandscape);
    bool IsLandscape() const { return _isLandscape; }
    bool IsTurning() const { return _turns > 0; }

    void SetMainContentCanvas(CanvasInitializer* canvas);
    /// With whether it is landscape now.
    Event<bool> onTurned;

private:
    void SetCanvasScale();

    Ptr<CanvasInitializer> _mainContentCanvasInitializer; // of the pages
    bool _isLandscape = true;
    int _turns = 0; // under way
};
