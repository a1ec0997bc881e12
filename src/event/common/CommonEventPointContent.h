#pragma once

#include "result/content/BaseContent.h"

class EventPointSheet;

/// The result page's sheet of event points, which each kind of event derives. Its layout is a ui/panel with
/// `canvasGroup="." sheet="Sheet"` and `<use layout="ui/event/point_sheet" name="Sheet"/>`, which leaves the room from
/// 256 to 400 below the panel's top to the kind's own gauge.
///
/// A kind's Show awaits BaseContent::Show, plays the two animations and its own in the sequence's PlaySkippable, and
/// finalizes them however that ended.
class CommonEventPointContent : public BaseContent
{
public:
    Ptr<EventPointSheet> _sheet;
    FIELDS(BaseContent, _sheet)

    /// InitEventPoints and InitRewards together.
    Task<> Init() override;

protected:
    Task<> InitEventPoints();
    /// The icons of the rewards for the totals that were passed.
    Task<> InitRewards();
    int rewardCount() const;

    Task<> ShowEventPointsAnimation(CancelToken ct);
    Task<> ShowRewardsAnimation(CancelToken ct);
    /// Both with their pauses, for a kind whose gauge moves next.
    Task<> ShowPointsBeforeGauge(CancelToken ct);
    void FinalizeEventPointsAnimation();
    Task<> FinalizeRewardsAnimation();

private:
    Task<> AddBonus(int bonus, CancelToken ct);

    int _acquiredPoints = 0; // as they are shown
};
