/*
 * Declares a scheduler that supplies its scene's settings and has its own initialization step.
 */
#pragma once

#include "shell/page/BaseSceneTaskScheduler.h"

/// Opens the title page.
class TopPageScheduler : public BaseChangeSceneTaskScheduler<BaseUISceneContext>
{
public:
    SceneSettingData GetSceneSettingData() const override;

protected:
    void Init() override;
};
