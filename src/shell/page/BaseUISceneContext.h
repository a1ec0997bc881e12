#pragma once

#include "core/util/YarboEnum.h"

/// What a page is given by whoever opens it.
struct BaseUISceneContext
{
    virtual ~BaseUISceneContext() = default;

    /// Shown while the page is prepared. The history keeps the one with which the page was left.
    LayoutSceneTransitionType transitionType = LayoutSceneTransitionType::TYPE_ANIMATION;
    std::string transitionImage;   // of a TYPE_SIMPLE transition; empty shows none
    bool preloadTransision = true; // false: the page before stays on screen while this one is prepared
    std::string bgmHistory;        // music inherited from the page that this one replaced
};

struct EmptyUISceneContext : BaseUISceneContext
{
};

/// Of the pages of an event, and of a campaign.
struct EventBaseSceneContext : BaseUISceneContext
{
    int eventId = 0;
};
struct CampaignBaseSceneContext : BaseUISceneContext
{
    int campaignId = 0;
};

/// What a full-screen view is given by whoever opens it.
struct BaseUIViewContext
{
    virtual ~BaseUIViewContext() = default;
};

/// Of the view in which the talk's theme is chosen.
struct SnsChangeSkinViewContext : BaseUIViewContext
{
    int selectThemeId = 0;
};
