/*
 * Switches a transition between shown and hidden through animator triggers or, without an
 * animator, through the virtual hooks. `_isShow` makes a repeated Show or Close do nothing.
 */
#include "shell/transition/BaseViewTransitionController.h"

#include "core/util/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "resources/ResourceManager.h"

COMPONENT(SimplePageViewTransitionController)
COMPONENT(AnimationPageViewTransitionController)

void BaseViewTransitionController::Show()
{
    if (std::exchange(_isShow, true))
        return;
    if (animator)
    {
        // A close trigger that was not used up yet could otherwise end the transition just after
        // it is shown.
        animator->ResetTrigger(closeTriggerName);
        animator->SetTrigger(showTriggerName);
    }
    else
        ShowCustomAnimation();
}

void BaseViewTransitionController::Close()
{
    if (!std::exchange(_isShow, false))
        return;
    if (animator)
    {
        animator->ResetTrigger(showTriggerName);
        animator->SetTrigger(closeTriggerName);
    }
    else
        HideCustomAnimation();
}

Task<> SimplePageViewTransitionController::SetImage(std::string imageName)
{
    Sprite picture;
    if (!StringUtil::IsBlank(imageName))
        if (const auto sprite = co_await ResourceManager::LoadAssetAsync<Sprite>("common/textures/03_bg", imageName))
            picture = *sprite;
    // A blank name or a failed load leaves the sprite empty, which also clears the picture of an
    // earlier transition.
    if (_image)
        _image->SetSprite(std::move(picture));
}
