/*
 * Switches between the plain clock and the special one, whose picture comes from a sub camera
 * showing a separate layout. Show takes its turn on _oneChange, so that overlapping calls do not
 * open two sources.
 */
#include "event/krs/KrsClock.h"

#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Image.h"
#include "resources/LayoutOf.h"
#include "shell/subcamera/YarboUiSubCameraManager.h"

COMPONENT(KrsClock)

namespace
{
const LayoutOf<SubCameraTarget> SPECIAL_CLOCK{LayoutComponentName::EVENT_KRS_SPECIAL_DATE_CLOCK};
}

Task<> KrsClock::Show(bool isSpecial)
{
    const auto turn = co_await _oneChange.Take();
    auto& camera = *YarboUiSubCameraManager::Instance();
    if (isSpecial && Exists() && !_specialBgClockSource)
        _specialBgClockSource = co_await camera.Show(SPECIAL_CLOCK.path);
    // The component may have been destroyed during the await, when CloseSpecial had no source to
    // close yet; one that arrived since must be closed here.
    if (!isSpecial || !Exists())
        CloseSpecial();
    if (!Exists())
        co_return;

    if (isSpecial && !_specialBgClock->GetNode().IsActive())
        _specialBgClock->SetSprite(Sprite(camera.Output()));
    _specialBgClock->GetNode().SetActive(isSpecial);
    _normalBgClock->SetActive(!isSpecial);
}

void KrsClock::CloseSpecial()
{
    if (const Ptr<SubCameraTarget> source = std::exchange(_specialBgClockSource, nullptr))
        source->Close();
}
