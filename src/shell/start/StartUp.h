#pragma once

#include "engine/base/Node.h"
#include "engine/view/asset/AssetSource.h"

class YarboLayoutSceneController;

/// The first scene: shows the splash while the main scene loads.
class StartUpSceneController : public Component
{
public:
    /// Called when the splash was shown long enough.
    void SplashEnd();

protected:
    void Started() override;

private:
    Task<> LoadScene();
    Task<> UnloadWhenLoaded();

    bool _loaded = false;
};

/// The main scene: sets the game up and opens the first page. Once for the whole process.
class YarboController : public Component
{
public:
    Ptr<YarboLayoutSceneController> _yarboLayoutSceneController;
    FIELDS(Component, _yarboLayoutSceneController)

protected:
    void Created() override;

private:
    Task<> StartGame();
    void PrepareLayoutSceneController();
};

/// Makes the managers that every page works with.
class CreateManagerController : public Component
{
public:
    std::vector<std::shared_ptr<const Layout>> _managerNodeList; // in order of creation
    FIELDS(Component, _managerNodeList)

    /// Under this node, which stands beside the scenes and outlives them.
    void Init();
};
