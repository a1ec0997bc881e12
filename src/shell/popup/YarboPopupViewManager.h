#pragma once

#include "core/corelib/SingletonComponent.h"
#include "engine/view/asset/AssetSource.h"

class YarboPopupController;
class YarboTransitionViewController;
class YarboViewController;

/// The layers over the pages, in one layout: views, transitions, popups.
class YarboPopupViewController : public Component
{
public:
    Ptr<YarboPopupController> _yarboPopupController;
    Ptr<YarboViewController> _yarboViewController;
    Ptr<YarboTransitionViewController> _yarboTransitionViewController;
    FIELDS(Component, _yarboPopupController, _yarboViewController, _yarboTransitionViewController)

    /// Hands each layer to the manager that works with it.
    void Init();
};

/// Builds those layers at start-up.
class YarboPopupViewManager : public SingletonComponent<YarboPopupViewManager>
{
public:
    std::shared_ptr<const Layout> _yarboPopupViewController;
    FIELDS(Component, _yarboPopupViewController)

    void Init();
};
