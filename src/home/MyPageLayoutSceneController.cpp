#include "shell/contexts/HomeContexts.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"

/// Still empty: a place to arrive at, and for every way back to lead to.
class MyPageLayoutSceneController : public BaseLayoutSceneController
{
    Task<> OnCreate() override { return {}; }
};
COMPONENT(MyPageLayoutSceneController)

using MyPageScheduler = PageScheduler<MyPageSceneContext, LayoutSceneName::MYPAGE>;
PAGE(MyPageScheduler)
