/*
 * Builds the layout that holds the view, transition and popup layers under its own node, then
 * hands each layer's controller to the singleton manager that uses it.
 */
#include "shell/popup/YarboPopupViewManager.h"

#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"
#include "shell/popup/YarboUiPopupManager.h"
#include "shell/transition/YarboUiViewTransitionManager.h"
#include "shell/view/YarboUiViewManager.h"
#include "shell/view/YarboViewController.h"

COMPONENT(YarboPopupViewController)
COMPONENT(YarboPopupViewManager)

void YarboPopupViewController::Init()
{
    YarboUiPopupManager::Instance()->SetController(_yarboPopupController);
    YarboUiViewManager::Instance()->SetController(_yarboViewController);
    YarboUiViewTransitionManager::Instance()->SetController(_yarboTransitionViewController);
    // Comes last, when all three managers have their controllers, so the view layer can already
    // reach them as it starts.
    _yarboViewController->Init();
}

void YarboPopupViewManager::Init()
{
    _yarboPopupViewController->Instantiate(GetNode()).Get<YarboPopupViewController>()->Init();
}
