#pragma once

#include "engine/base/Animator.h"
#include "engine/view/ui/Image.h"

/// What covers the screen while a page is prepared. Its animations show and hide it.
class BaseViewTransitionController : public Component
{
public:
    OptionalPtr<Animator> animator;
    std::string showTriggerName = "change";
    std::string closeTriggerName = "end";
    float waitOpenTime = 0.5f; // until the screen is covered
    FIELDS(Component, animator, showTriggerName, closeTriggerName, waitOpenTime)

    virtual void Show();
    virtual void Close();

protected:
    // For a transition without an animator.
    virtual void ShowCustomAnimation() {}
    virtual void HideCustomAnimation() {}

private:
    bool _isShow = false;
};

class SimplePageViewTransitionController : public BaseViewTransitionController
{
public:
    OptionalPtr<Image> _image;
    FIELDS(BaseViewTransitionController, _image)

    /// A picture of the transitions' bundle; a blank name shows none.
    Task<> SetImage(std::string imageName);
};

class AnimationPageViewTransitionController : public BaseViewTransitionController
{
};
