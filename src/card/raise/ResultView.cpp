/*
 * Closes the view on a tap or the back key, and `_isClosing` lets just the first request through.
 */
#include "card/raise/ResultView.h"

#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Touch.h"

COMPONENT(ResultView, OnClickClose)

void ResultView::OnClickClose()
{
    if (!std::exchange(_isClosing, true))
        YarboTooltipManager::Instance()->CloseCustomView(this).Forget();
}

void ResultView::Update()
{
    if (Touch::BackWentUp())
        OnClickClose();
}
