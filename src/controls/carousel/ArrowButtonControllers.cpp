/*
 * Shows the previous and next arrows only where there is a page to go to. One controller reads its
 * carousel again at each onTurn; the other is told the count and the page by its owner.
 */
#include "controls/carousel/ArrowButtonControllers.h"

#include "controls/carousel/AppSnapController.h"
#include "engine/base/ComponentClass.h"

COMPONENT(AppSnapArrowButtonController)
COMPONENT(LRArrowMovementButtonController)

void AppSnapArrowButtonController::Initialize()
{
    if (std::exchange(_isInitialized, true))
        return;
    Show();
    Keep(_snapController->onTurn.Subscribe([this] { Show(); }));
}

void AppSnapArrowButtonController::Show()
{
    const int index = _snapController->CurrentIndex();
    const int count = _snapController->DataCount();
    _buttonRoot->SetActive(count > 1);
    _prevButton->SetActive(index > 0);
    _nextButton->SetActive(index < count - 1);
}

void LRArrowMovementButtonController::SetNumberOfPages(int n)
{
    // The arrows change at the next UpdateIndex, so the count goes first: with 3 pages, index 2
    // hides the right one.
    _numberOfPages = n;
    _root->SetActive(n > 1);
}

void LRArrowMovementButtonController::UpdateIndex(int i)
{
    _left->SetActive(i > 0);
    _right->SetActive(i < _numberOfPages - 1);
}
