/*
 * Readies the TOP scene by initializing the app backend and then tearing down the tutorial; PAGE
 * registers the scheduler.
 */
#include "shell/PageReturn.h"
#include "shell/contexts/TitleContexts.h"
#include "shell/page/PageScheduler.h"
#include "shell/services/AppBackendManager.h"

class TopPageScheduler : public PageScheduler<TopPageSceneContext, LayoutSceneName::TOP>
{
    Task<> Prepare() override
    {
        AppBackendManager::Instance().Initialize();
        destroyTutorial();
        co_return;
    }
};
PAGE(TopPageScheduler)
