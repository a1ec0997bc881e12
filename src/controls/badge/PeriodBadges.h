#pragma once

#include "engine/base/Node.h"

class BaseText;

/// Names the campaign that runs for love battles or for an event. The template is ui/campaign_badge.
class CampaignBadgeUnit final : public Component
{
public:
    MEMBER_ENUM(DisplayLocation, int, LoveBattle = 1, Event = 2)

    /// Shows or hides it.
    void UpdateState(int eventId = 0);

    FIELDS(Component, _text, _location)

private:
    Ptr<BaseText> _text;
    DisplayLocation _location = DisplayLocation::LoveBattle;
};

/// Names the term of the material quests, unless it is the usual one. The template is ui/material_badge.
class MaterialQuestBadgeUnit final : public Component
{
public:
    MEMBER_ENUM(ViewMode, int, ShortName = 0, Name = 1)

    /// Shows or hides it. During a term, all of them show the name that the first one chose.
    void UpdateState();

    FIELDS(Component, _text, _mode)

private:
    Ptr<BaseText> _text;
    ViewMode _mode = ViewMode::ShortName;
};
