#pragma once

#include "engine/base/Node.h"

class BaseButton;
class BaseText;
namespace engine
{
class Animator;
class CanvasGroup;
} // namespace engine

/// The moment in which a card evolves, and then a panel with its highest level before and after. The template is
/// ui/evolution.
class EvolutionAnimation final : public Component
{
public:
    struct LoopFirstFrameEvent
    {
    };

    std::function<void()> changeCardCallback;
    std::function<void()> closeCallback;

    void Play(int exceed, int cardId);
    void Pause();
    void Resume();

    // What the animation and the button call.
    void ChangeCard();
    void LoopFirstFrame();
    Task<> OnClickButton();

    FIELDS(Component, _animator, _uiArea, _uiBase, _uiDisplayArea, _beforeMaxLevelText, _afterMaxLevelText, _button)

private:
    Task<> OpenPanel();
    void ShowLevels();
    Task<> Fade(Ptr<CanvasGroup> group, float alpha);

    Ptr<Animator> _animator;
    Ptr<CanvasGroup> _uiArea;
    Ptr<Node> _uiBase;
    Ptr<CanvasGroup> _uiDisplayArea;
    Ptr<BaseText> _beforeMaxLevelText;
    Ptr<BaseText> _afterMaxLevelText;
    Ptr<BaseButton> _button;
    int _cardId = 0;
    Subscription _loopBegins;
};
