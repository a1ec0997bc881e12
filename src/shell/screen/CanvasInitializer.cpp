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
    const Vec2 design = DesignSize();
    const Vec2 screen = Tree::Root().Size();
    const bool isWider = design.y / design.x > screen.y / screen.x;
    Get<Canvas>()->SetDesign(design, isWider == _flip ? 1 : 0);
    if (_manualUpdateAwakeScale)
        Get<Canvas>()->SetScale(std::max(screen.x / design.x, screen.y / design.y));
    if (_cameraType == CameraType::MAIN)
        YarboResolutionManager::Instance().SetMainContentCanvas(this);
}

void CanvasInitializer::SetCamera(CameraType cameraType)
{
    if (cameraType != CameraType::NONE)
        Get<Canvas>()->SetOnTop(cameraType == CameraType::GLOBAL);
}

void CanvasInitializer::SetCanvasResolution(bool isLandscape)
{
    _isLandscape = isLandscape;
    Canvas& canvas = *Get<Canvas>();
    canvas.SetDesign(DesignSize(), canvas.GetMatch());
    Init();
}
