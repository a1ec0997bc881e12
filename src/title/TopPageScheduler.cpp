#include "title/TopPageScheduler.h"

#include "core/util/YarboLayoutPathConfig.h"
#include "shell/page/PageDoors.h"
#include "shell/page/PageOpener.h"
#include "shell/services/AppBackendManager.h"

namespace
{
const PageOpener opener(PageOpener::TITLE, [] { return std::make_shared<TopPageScheduler>(); });
} // namespace

SceneSettingData TopPageScheduler::GetSceneSettingData() const
{
    return {YarboLayoutPathConfig::LayoutSceneName::TOP};
}

void TopPageScheduler::Init()
{
    AppBackendManager::Instance().Initialize();
    PageDoors::DestroyTutorial();
}
