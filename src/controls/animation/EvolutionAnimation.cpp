/*
 * Plays the evolution of a card and then opens a panel with its highest levels. Play resets the
 * panel and starts the animation; the first LoopFirstFrame after that opens the panel, and the
 * button appears last. A click on it fades the panel out, runs closeCallback and hides the node.
 */
#include "controls/animation/EvolutionAnimation.h"

#include "api/userdata/UserCard.h"
#include "controls/button/BaseButton.h"
#include "controls/text/BaseText.h"
#include "engine/base/Animator.h"
#include "engine/base/Listen.h"
#include "engine/view/ui/Fade.h"

COMPONENT(EvolutionAnimation, ChangeCard, LoopFirstFrame, OnClickButton)

namespace
{
constexpr double STEP_TIME = 0.5;
}

void EvolutionAnimation::Play(int exceed, int cardId)
{
    _cardId = cardId;
    GetNode().SetActive(true);
    _uiArea->GetNode().SetActive(false);
    _uiArea->SetAlpha(1);
    _button->SetVisible(false);
    _animator->SetInt("evolutionNum", exceed);
    _animator->SetTrigger("show");
    // Heard once, because a later round of the loop may report its first frame again, and a second
    // OpenPanel would fold up the open panel.
    _loopBegins = SubscribeOnce(Messages<LoopFirstFrameEvent>(), [this](const auto&) { OpenPanel().Forget(); });
}

void EvolutionAnimation::Pause()
{
    _animator->speed = 0;
}

void EvolutionAnimation::Resume()
{
    _animator->speed = 1;
}

void EvolutionAnimation::ChangeCard()
{
    if (changeCardCallback)
        changeCardCallback();
}

void EvolutionAnimation::LoopFirstFrame()
{
    Messages<LoopFirstFrameEvent>().Publish({});
}

Task<> EvolutionAnimation::OpenPanel()
{
    _uiArea->GetNode().SetActive(true);
    _uiDisplayArea->SetAlpha(0);
    // Height 0 lets the panel unfold from a line; the levels are filled in while their area is
    // still transparent.
    _uiBase->SetScale({1, 0, 1});
    co_await Tween::Scale(*_uiBase, 1, STEP_TIME).SetEase(Ease::OutExpo).Wait(DestroyToken());
    ShowLevels();
    co_await Fade(_uiDisplayArea, 1);
    _button->SetVisible(true);
}

void EvolutionAnimation::ShowLevels()
{
    try
    {
        _beforeMaxLevelText->SetText(CardUtil::GetPrevExpData(_cardId).maxLevel);
        // Without this card in the store, the second text stays as it was.
        if (const auto card = Store<UserCard>().GetCardByCardId(_cardId))
            _afterMaxLevelText->SetText(CardUtil::GetExpData(*card).maxLevel);
    }
    catch (const std::runtime_error& error) // the player must still get the button
    {
        LogError("an evolution shows no levels: {}", error.what());
    }
}

Task<> EvolutionAnimation::OnClickButton()
{
    _button->SetVisible(false);
    co_await Fade(_uiArea, 0);
    if (const auto call = closeCallback)
        call();
    GetNode().SetActive(false);
}

Task<> EvolutionAnimation::Fade(Ptr<CanvasGroup> group, float alpha)
{
    co_await engine::Fade(*group, alpha, STEP_TIME).Wait(DestroyToken());
}
