/*
 * Carries what two pages are opened with; the telephone page's scheduler stays outside its FIELDS.
 */
#pragma once

#include "shell/page/BaseUISceneContext.h"

/// The title page.
struct TopPageSceneContext : BaseUISceneContext
{
};

struct TutorialTelephonePageContext : BaseUISceneContext
{
    int memberId = 0;
    SceneSchedulerPtr nextScheduler;
    FIELDS(BaseUISceneContext, memberId)
};
