/*
 * Takes the game from the splash to its first page. The splash scene loads the main scene and
 * unloads itself once both the load and the splash are over, whichever ends first. The main
 * scene's controller then sets up saves, bundles, managers and transitions one after the other and
 * opens the page. An exception from the load or from that setup goes to StartFailure, which ends
 * the game; one from the remote services is just logged.
 */
#include "shell/start/StartUp.h"

#include "api/endpoints/LogRequests.h"
#include "core/corelib/LocalSaveSingleton.h"
#include "core/corelib/VyxFilePath.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"
#include "engine/base/Log.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Stage.h"
#include "resources/ResourceManager.h"
#include "shell/Scenes.h"
#include "shell/YarboErrorManager.h"
#include "shell/YarboInitialStatusManager.h"
#include "shell/contexts/TitleContexts.h"
#include "shell/page/OpenPage.h"
#include "shell/page/YarboUiChangeSceneManager.h"
#include "shell/popup/YarboPopupViewManager.h"
#include "shell/services/PhoneServices.h"
#include "shell/start/StartFailure.h"
#include "shell/transition/YarboUiViewTransitionManager.h"

COMPONENT(StartUpSceneController, SplashEnd)
COMPONENT(YarboController)
COMPONENT(CreateManagerController)

namespace
{

constexpr const char* managerRoot = "TopInitManagers";

/// Bundles that stay loaded from page to page.
const ResourceManager::Names globalBundles{
    "common/animations",   "common/audio",    "common/fonts",           "common/material",
    "common/shaders",      "common/textures", "misc/textures/item",     "misc/textures/currency",
    "misc/prefabs/scenes", "brisel_shader",   "misc/animations/mypage",
};

/// The game does well without them.
void StartRemoteServices()
{
    try
    {
        RemoteService::current->Start("production");
    }
    catch (const std::exception& error)
    {
        LogWarning("the remote services did not start: {}", error.what());
    }
}

} // namespace

void StartUpSceneController::Started()
{
    StartFailure::Watch(LoadScene());
}

Task<> StartUpSceneController::LoadScene()
{
    co_await Scenes::Load(Scenes::MAIN);
    _loaded = true;
}

void StartUpSceneController::SplashEnd()
{
    UnloadWhenLoaded().Forget();
}

Task<> StartUpSceneController::UnloadWhenLoaded()
{
    // The splash may end before the load does, hence the wait on the flag. If the load fails, the
    // flag stays false and this scene is not unloaded from here.
    co_await Until([this] { return _loaded; }, DestroyToken());
    Scenes::Unload(Scenes::START_UP);
}

void YarboController::Created()
{
    Keep(Stage::onFocus.Subscribe(
        [](bool isHere)
        {
            // The focus can change while StartGame is still awaiting its first steps, before
            // VyxFilePath::Init; such changes are not posted.
            if (VyxFilePath::isInit)
                LogBehaviorRequestFactory::PostLog(isHere ? "foreground" : "background");
        }));
    // When setup is already done, a newly created controller just hands over its layout
    // controller; running StartGame again would create the managers a second time.
    if (YarboInitialStatusManager::Instance().isInitDone)
        PrepareLayoutSceneController();
    else
        StartFailure::Watch(StartGame());
}

Task<> YarboController::StartGame()
{
    LocalSaveFile::CheckAll();
    StartRemoteServices();
    ResourceManager::Init();
    ResourceManager::SetGlobalAssetBundleNameList(globalBundles);
    co_await ResourceManager::LoadStreamingAssetBundleManifest();

    const auto managers =
        co_await ResourceManager::LoadAssetAsync<Layout>("common/prefabs/managers/createmanagercontroller_prefab");
    // Creates the listed managers before the Instance() calls below. Moving those calls up would
    // make them run before this step.
    managers->Instantiate(Tree::Root()).Get<CreateManagerController>()->Init();
    VyxFilePath::Init(false);
    YarboPopupViewManager::Instance()->Init();
    YarboErrorManager::Instance()->SetErrorHandle();

    co_await YarboUiViewTransitionManager::Instance()->Preload();
    PrepareLayoutSceneController();
    // Reached only if no step above threw, so the flag never marks a half-finished setup as done.
    // It is set before the first page is asked for.
    YarboInitialStatusManager::Instance().isInitDone = true;
    OpenPage(TopPageSceneContext{}, {.transition = LayoutSceneTransitionType::TYPE_SIMPLE});
}

void YarboController::PrepareLayoutSceneController()
{
    YarboUiChangeSceneManager::Instance()->SetYarboLayoutSceneController(_yarboLayoutSceneController);
    _yarboLayoutSceneController->Init();
}

void CreateManagerController::Init()
{
    GetNode().name = managerRoot;
    GetNode().tag = "TopInitManagersTag";
    // Goes in list order, so a manager that needs another one while it is being created must stand
    // after it.
    for (const auto& manager : _managerNodeList)
        manager->Instantiate(GetNode());
}
