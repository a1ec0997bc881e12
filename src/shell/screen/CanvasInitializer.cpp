/*
 * Sets the design size, fitting and layer of a canvas from its flags, and does so again when the
 * screen is turned. The canvas of type MAIN also registers with the resolution manager, which
 * later calls back with the new direction.
 */
#include "shell/screen/CanvasInitializer.h"

#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Canvas.h"
#include "shell/screen/YarboResolutionManager.h"

COMPONENT(CanvasInitializer)

void CanvasInitializer::Init()
{
    SetCamera(_cameraType);
    if (!_autoMatch)
        return;
    // Only _flip without _manualUpdateAwakeScale gives Inside; the other three combinations give
    // Cover.
    const bool isWhole = _flip && !_manualUpdateAwakeScale;
    Get<Canvas>()->SetDesign(DesignSize(), isWhole ? Canvas::Fitting::Inside : Canvas::Fitting::Cover);
    if (_cameraType == CameraType::MAIN)
        YarboResolutionManager::Instance().SetMainContentCanvas(this);
}

void CanvasInitializer::SetCamera(CameraType cameraType)
{
    // NONE leaves the canvas where it is. Only GLOBAL goes on top; GLOBAL_REF_MAIN lies with the
    // others.
    if (cameraType != CameraType::NONE)
        Get<Canvas>()->SetOnTop(cameraType == CameraType::GLOBAL);
}

void CanvasInitializer::SetCanvasResolution(bool isLandscape)
{
    _isLandscape = isLandscape;
    Canvas& canvas = *Get<Canvas>();
    canvas.SetDesign(DesignSize(), canvas.GetFitting());
    Init();
}
