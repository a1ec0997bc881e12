/*
 * Turns the Prepare of a page into the single task of its scheduler. Init adds a Preparation,
 * whose Enter runs Prepare. Refuse and StopIfOvertaken end it early by throwing Cancelled, which
 * the base scheduler treats as a failed step without logging an error.
 */
#include "shell/page/BaseSceneTaskScheduler.h"

#include "engine/base/Log.h"
#include "shell/page/YarboUiChangeSceneManager.h"

class BaseSceneTaskScheduler::Preparation : public BaseTaskObject
{
public:
    explicit Preparation(BaseSceneTaskScheduler& page) : _page(page) {}

    Task<> Enter() override
    {
        const auto page = _page.shared_from_this(); // another page may take its place while it waits
        co_await page->Prepare();
    }

private:
    // A plain reference, since the page owns this task: a shared pointer kept here would hold both
    // in memory for good.
    BaseSceneTaskScheduler& _page;
};

void BaseSceneTaskScheduler::Init()
{
    Add<Preparation>(*this);
}

void BaseSceneTaskScheduler::Refuse(std::string_view reason) const
{
    LogWarning("page {} is not opened: {}", GetSceneSettingData().sceneName, reason);
    throw Cancelled();
}

void BaseSceneTaskScheduler::StopIfOvertaken() const
{
    // Compares the object and not the scene's name, so a newer scheduler for the same page
    // overtakes this one too.
    if (YarboUiChangeSceneManager::Instance()->CurrentSceneScheduler().get() != this)
        throw Cancelled();
}
