#pragma once

#include "core/util/YarboEnum.h"

class BaseSceneTaskScheduler;
using SceneSchedulerPtr = std::shared_ptr<BaseSceneTaskScheduler>;

/// What a page is given by whoever opens it. Each page has a type of its own in shell/contexts/, a plain record by
/// which it is opened from anywhere (see OpenPage.h). Jump strings and journeys can set what it lists in FIELDS.
struct BaseUISceneContext : Record
{
    /// Shown while the page is prepared. The history keeps the one with which the page was left.
    LayoutSceneTransitionType transitionType = LayoutSceneTransitionType::TYPE_ANIMATION;
    std::string transitionImage;   // of a TYPE_SIMPLE transition; empty shows none
    bool preloadTransision = true; // false: the page before stays on screen while this one is prepared
    std::string bgmHistory;        // music inherited from the page that this one replaced
    FIELDS(Record, transitionType, transitionImage, preloadTransision, bgmHistory)
};

/// The pages of an event, and of a campaign, are known by these fields.
template<class Context>
concept EventBaseSceneContext = requires(Context context) { context.eventId; };
template<class Context>
concept CampaignBaseSceneContext = requires(Context context) { context.campaignId; };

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
