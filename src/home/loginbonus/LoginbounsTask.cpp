#include "home/loginbonus/LoginbounsTask.h"

#include "home/loginbonus/LoginBonusViewContent.h"
#include "masterdata/Master.h"
#include "masterdata/tables/LoginBonus.h"
#include "shell/transition/YarboUiViewTransitionManager.h"

namespace
{

int PriorityOf(const Row<UserLoginBonusModel>& bonus)
{
    const DTOLoginBonus* row = Master<LoginBonusMasterAccessor>().Find(bonus->loginBonusId);
    return row ? row->priority : std::numeric_limits<int>::max();
}

/// None for a bonus that cannot be shown, which must not keep the player from my page.
Task<Ptr<LoginBonusViewContent>> CreateAndShowView(Row<UserLoginBonusModel> bonus)
{
    try
    {
        co_return co_await OpenView<LoginBonusViewContent>({bonus->loginBonusId, bonus->day});
    }
    catch (const std::runtime_error& failure)
    {
        LogError("the login bonus {} is not shown: {}", bonus->loginBonusId, failure.what());
        co_return nullptr;
    }
}

} // namespace

Rows<UserLoginBonusModel> LoginBonusesInOrder()
{
    Rows<UserLoginBonusModel> bonuses = Store<UserLoginBonus>().All();
    std::ranges::stable_sort(bonuses, {}, PriorityOf);
    return bonuses;
}

Task<> LoginbounsTask()
{
    auto& transitions = *YarboUiViewTransitionManager::Instance();

    // A view leaves only when the next one or the transition covers it, so that no page shows in between.
    Ptr<LoginBonusViewContent> shown;
    for (const Row<UserLoginBonusModel>& bonus : LoginBonusesInOrder())
    {
        if (const auto view = co_await CreateAndShowView(bonus))
        {
            if (shown)
                shown->CloseView();
            shown = view;
            co_await transitions.Close();
            co_await view->WaitForPlayer();
        }
        Store<UserLoginBonus>().RemoveById(bonus->loginBonusId);
    }
    if (!shown)
        co_return;
    co_await transitions.Show(LayoutSceneTransitionType::TYPE_ANIMATION);
    shown->CloseView();
}
