#pragma once

#include "engine/base/Node.h"

/// Fits the canvas on its node to the design, 1280 x 720 or 720 x 1280, and says where it lies: with the others, or
/// over them on the global layer, where the top popup or view shows itself with all else blurred behind it.
class CanvasInitializer : public Component
{
public:
    MEMBER_ENUM(CameraType, int, NONE = 0, MAIN = 1, GLOBAL = 2, GLOBAL_REF_MAIN = 3)

    bool _autoMatch = true;
    bool _flip = false; // all of the design is seen, instead of covering the screen
    CameraType _cameraType = CameraType::MAIN;
    bool _manualUpdateAwakeScale = false; // fill the screen with the design, whatever is cut off
    FIELDS(Component, _autoMatch, _flip, _cameraType, _manualUpdateAwakeScale)

    void Init();
    void SetCamera(CameraType cameraType);
    void SetCanvasResolution(bool isLandscape);

    Vec2 DesignSize() const { return _isLandscape ? Vec2{1280, 720} : Vec2{720, 1280}; }

protected:
    void Created() override { Init(); }

private:
    bool _isLandscape = true;
};
