/*
 * Hooks the fade's completion so that the layer, hidden at each enabling, is switched on then.
 */
#include "controls/input/TapScreenController.h"

#include "controls/image/FadeImage.h"
#include "engine/base/ComponentClass.h"

COMPONENT(TapScreenController)

void TapScreenController::Created()
{
    Ptr(Get<FadeImage>())->OnComplete = [root = _tapScreenRoot] { root->SetActive(true); };
}
