#pragma once

#include "story/player/BaseStoryController.h"

class BaseText;
namespace engine
{
class Animator;
}

/// The story's name and the buttons along the top: log, auto, and behind the menu button skip and hide.
class StoryMenuController final : public BaseStoryController
{
public:
    void Initialize(StoryController& controller) override;
    void Show(bool active);
    /// The reader looks at the bare picture.
    bool IsHidden() const { return _showButton->IsActive(); }

    Task<> OnClickMenu();
    Task<> OnClickSkip();
    void OnClickAuto();
    void OnClickHide() { Hide(true); }
    void OnClickShow() { Hide(false); }
    void OnClickLog();

    FIELDS(BaseStoryController, _heading, _autoLight, _buttonLayerRoot, _showButton, _menuButtonsAnimator)

private:
    void Hide(bool hides);
    void PlayOpenAndCloseMenuAnimation(bool isShow, bool immediate);

    Ptr<BaseText> _heading;
    Ptr<Node> _autoLight;
    Ptr<Node> _buttonLayerRoot;
    Ptr<Node> _showButton;
    Ptr<Animator> _menuButtonsAnimator;
    bool _isShowMenu = false;
};
