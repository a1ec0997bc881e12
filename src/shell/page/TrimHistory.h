#pragma once

#include "shell/page/YarboUiChangeSceneManager.h"

/// Makes the page with this type of context the latest of the history, which ends up empty when it has none.
template<class Context>
void TrimHistoryTo()
{
    YarboUiChangeSceneManager::Instance()->RemoveSceneHistoryUntil(
        [](const BaseSceneTaskScheduler& page) { return page.GetSceneContext<Context>() != nullptr; });
}
