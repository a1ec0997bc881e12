#pragma once

#include "engine/base/Task.h"

class BaseLayoutSceneController;

/// What every page asks of parts that stand on other floors or beside this one. Each part fills its door when it is set
/// up; a door that nobody has filled does nothing.
struct PageDoors
{
    struct Tips
    {
        int eventId = 0;
        int campaignId = 0;
        int category = 0;
        std::vector<int> ids; // instead of a category
        bool mustShow = false;
        bool closesAtLast = false; // only after the last one was seen
        std::function<void()> onClose;
    };
    /// Opens the tips over the page.
    inline static std::function<Task<>(Tips tips)> showTips;

    /// Tips that are open close by the back key.
    inline static std::function<bool()> giveBackKeyToTips;

    /// Header and notice banners are made anew when their pictures come from elsewhere.
    inline static std::function<Task<>()> rebuildOverlays;

    /// Takes the notice banners off the screen.
    inline static std::function<void()> hideNotices;
};
