/*
 * Loads a cut-in's layout by its bundle name, plays one copy of it and removes the copy.
 * StartCutInSequence calls Init and then StartSequence on the copy's ICutIn, both under a token
 * that is cancelled by the caller's or by the end of the view. The cut-ins defined here load
 * nothing in Init and let their animation decide how long they last.
 */
#include "battleview/cutin/CutInView.h"

#include "battleview/cutin/ClickNotifier.h"
#include "controls/animation/AnimationController.h"
#include "engine/base/AtExit.h"
#include "engine/base/Layout.h"
#include "engine/base/Listen.h"
#include "resources/ResourceManager.h"

COMPONENT(CutInView)
COMPONENT(ClickNotifier)

Task<> CutInView::StartCutInSequence(std::string assetBundleName, ICutIn::Data data, CancelToken ct)
{
    const CancelSource either{ct, DestroyToken()};
    const auto layout = co_await ResourceManager::LoadAssetAsync<Layout>(assetBundleName, true, either.Token());
    either.Token().ThrowIfCancelled();

    const Ptr<Node> copy = &layout->Instantiate(GetNode());
    // Set up before anything that can throw, so the copy also goes when it has no ICutIn or Init
    // fails. It may already have been destroyed with the view, hence the null check.
    const AtExit remove(
        [&]
        {
            if (!copy)
                return;
            copy->SetActive(false);
            copy->Destroy();
        });
    ICutIn* cutIn = copy->Get<ICutIn>();
    if (!cutIn)
        throw std::runtime_error(assetBundleName + " is no cut-in");
    co_await cutIn->Init(_screen, std::move(data), either.Token());
    either.Token().ThrowIfCancelled();
    co_await cutIn->StartSequence(either.Token());
}

/// A cut-in that is all in its layout: it lasts until the animation there triggers "AnimationEnd".
class SkillCutIn : public Component, public ICutIn
{
public:
    Ptr<AnimationController> _animationController;
    FIELDS(Component, _animationController)

    Task<> Init(Screen, Data, CancelToken) override { return {}; }

    Task<> StartSequence(CancelToken ct) override
    {
        GetNode().SetActive(true);
        // Other triggers of the animation are passed over.
        while (co_await Next(_animationController->customTriggerSubject, ct) != "AnimationEnd")
            continue;
    }
};
COMPONENT(SkillCutIn)

/// The same, but hidden until it starts.
class SampleCutIn final : public SkillCutIn
{
public:
    Task<> Init(Screen, Data, CancelToken) override
    {
        // StartSequence of the base switches the node on again.
        GetNode().SetActive(false);
        return {};
    }
};
COMPONENT(SampleCutIn)

/// Hands the events of a cut-in's animation on to whoever has asked for them.
class CutInEventNotifier final : public Component
{
public:
    Event<> onCutInEnd;
    Event<> onAnimationEnd;
    FIELDS(Component, onCutInEnd, onAnimationEnd)

    void OnCutInEnd() { onCutInEnd.Publish(); }
    void OnAnimationEnd() { onAnimationEnd.Publish(); }
};
COMPONENT(CutInEventNotifier, OnCutInEnd, OnAnimationEnd)
