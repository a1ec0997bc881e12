/*
 * A page between two pages of different orientation. It marks the turn as under way, switches the
 * resolution, shows the matching picture for _waitTime and opens the page given in the context.
 * Normally it is destroyed by that change, which also clears the mark; if it is still current
 * afterwards, it goes back by itself.
 */
#include "engine/base/ComponentClass.h"
#include "engine/base/Wait.h"
#include "shell/YarboIndicatorManager.h"
#include "shell/YarboInitialStatusManager.h"
#include "shell/contexts/StoryContexts.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"
#include "shell/page/Stranded.h"
#include "shell/page/YarboUiChangeSceneManager.h"
#include "shell/screen/YarboResolutionManager.h"

using SnsTransitionPageScheduler = PageScheduler<SnsTransitionSceneContext, LayoutSceneName::SNS_TRANSITION>;
PAGE(SnsTransitionPageScheduler)

/// Turns the screen, gives the player a moment to turn the phone, and opens the next page.
class SnsTransitionSceneController : public BaseLayoutSceneController
{
public:
    float _waitTime = 1;
    Ptr<Node> _toPortrait;
    Ptr<Node> _toLandscape;
    FIELDS(BaseLayoutSceneController, _waitTime, _toPortrait, _toLandscape)

protected:
    Task<> OnCreate() override
    {
        YarboInitialStatusManager::Instance().isOrientationChanging = true;
        YarboIndicatorManager::Instance()->Hide(true);
        // Turn goes on for the rest of the page's life, so OnCreate does not wait for it.
        Turn(GetSceneContext<SnsTransitionSceneContext>()).Forget();
        return {};
    }

    void Destroyed() override { YarboInitialStatusManager::Instance().isOrientationChanging = false; }

private:
    Task<> Turn(SnsTransitionSceneContext context)
    {
        co_await YarboResolutionManager::Instance().SetResolution(context.isLandScape);
        // SetResolution takes no token, so the page may have been destroyed during the switch; the
        // nodes below must not be touched then.
        DestroyToken().ThrowIfCancelled();
        (context.isLandScape ? _toLandscape : _toPortrait)->SetActive(true); // until now it would be drawn too small
        co_await Delay(_waitTime, DestroyToken());
        OpenPage(context.nextScheduler);

        // Nothing else leads away from here, should that page be refused.
        const auto& pages = *YarboUiChangeSceneManager::Instance();
        // If the next page opens, the token ends this wait. Getting past it means that the change
        // is over and this page is still the current one.
        co_await Until([&] { return pages.IsChangeSceneFinished() && pages.CurrentSceneScheduler() == GetScheduler(); },
                       DestroyToken());
        co_await YarboResolutionManager::Instance().SetResolution(true);
        GoBack();
        co_await LeaveIfStranded(this);
    }
};
COMPONENT(SnsTransitionSceneController)
