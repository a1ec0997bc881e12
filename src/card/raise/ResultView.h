#pragma once

#include "shell/tooltip/YarboTooltipManager.h"

/// Tells on the tooltip layer what raising has brought, until a tap or the back key. Its sheet is ui/raise_result.
class ResultView : public Component
{
public:
    /// Hands the arguments to the view's `SetData`, and ends when it is gone.
    template<class View, class... Args>
    static Task<> Show(Args... args)
    {
        const Ptr<View> view = co_await YarboTooltipManager::Instance()->ShowCustomView(View::LAYOUT, args...);
        co_await YarboTooltipManager::WaitForClose(view);
    }

    virtual void OnClickClose();

protected:
    void Update() override;

private:
    bool _isClosing = false;
};
