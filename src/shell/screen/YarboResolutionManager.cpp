/*
 * Turns the stage, waits for its new size to arrive, then refits the main canvas and tells the
 * listeners of onTurned. Turns under way are counted, so IsTurning stays true until the last
 * overlapping one ends.
 */
#include "shell/screen/YarboResolutionManager.h"

#include "engine/base/Wait.h"
#include "engine/view/ui/Stage.h"
#include "shell/screen/CanvasInitializer.h"

namespace
{
// Counting in a destructor brings the number down again even when the task ends by an exception or
// is dropped while waiting.
struct Turn
{
    explicit Turn(int& turns) : turns(turns) { ++turns; }
    ~Turn() { --turns; }
    int& turns;
};
} // namespace

Task<> YarboResolutionManager::SetResolution(bool isLandscape)
{
    if (_isLandscape == isLandscape)
        co_return;
    // Stored before the first wait, so a second request for the same direction returns at once,
    // and overlapping turns all end with the newest direction.
    _isLandscape = isLandscape;
    const Turn turn(_turns);
    // Must be read before the stage is turned, as the loop below waits for a size that differs
    // from it.
    const Vec2 before = Stage::Size();
    Stage::SetLandscape(isLandscape);

    // A screen that keeps its size when it is turned must not hold the player up.
    const double longest = Clock::Now() + 1;
    while (Stage::Size() == before && Clock::Now() < longest)
        co_await NextFrame();
    co_await Delay(0.3);
    SetCanvasScale();
}

void YarboResolutionManager::SetMainContentCanvas(CanvasInitializer* canvas)
{
    _mainContentCanvasInitializer = canvas;
}

void YarboResolutionManager::SetCanvasScale()
{
    // The canvas is refitted first, so listeners find it in its new shape.
    if (_mainContentCanvasInitializer)
        _mainContentCanvasInitializer->SetCanvasResolution(_isLandscape);
    onTurned.Publish(_isLandscape);
}
