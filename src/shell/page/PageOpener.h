#pragma once

#include "shell/page/BaseSceneTaskScheduler.h"

/// Opens pages of rooms that the caller does not know. A page says its name once, in its source file:
///     static const PageOpener opener("TopPage", [] { return std::make_shared<TopPageScheduler>(); });
class PageOpener
{
public:
    using Maker = std::function<SceneSchedulerPtr()>;

    static constexpr const char* TITLE = "TopPage";
    static constexpr const char* MYPAGE = "Mypage";

    PageOpener(std::string name, Maker make);

    /// Null, with a log line, when there is no such page.
    static SceneSchedulerPtr Make(std::string_view name);
};
