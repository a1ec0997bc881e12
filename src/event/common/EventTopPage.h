#pragma once

#include "api/userdata/RewardModel.h"
#include "shell/page/BaseLayoutSceneController.h"

class BaseText;
struct DTOEvents;

/// For a top page's Prepare: opens the prologue, or else the epilogue, that the server has named, with that page to
/// follow. False when there is none; otherwise the caller says StopIfOvertaken().
bool OpenDueEventStory(int eventId, int prologueStoryId, int epilogueStoryId, SceneSchedulerPtr topPage);

/// What the top pages of all kinds of event do alike. Their layouts are made of the templates in ui/event/.
class EventBaseTopLayoutSceneController : public BaseLayoutSceneController
{
public:
    Ptr<Node> _animationBg; // fills the screen, behind all else
    FIELDS(BaseLayoutSceneController, _animationBg)

    void OnClickStory();
    void OnClickCollection();
    /// Says that the event is over.
    void OnClickEventDisable();

protected:
    /// For the steps on arrival: what follows would open over the next page.
    void StopIfLeft();

    const DTOEvents& GetEvent() const;
    /// Whether play is over, and only rewards are left to fetch.
    bool IsEventEnd() const;

    void SetEventTitle();
    /// The event's moving picture, under `_animationBg`.
    virtual Task<> LoadEventTop(int eventId);

    /// How long the event lasts, or after its end how long its rewards wait.
    void ShowPeriod(BaseText& label, BaseText& period);
    /// Keeps the label at "45%".
    void WatchTotalRate(Ptr<BaseText> label);

    /// The login bonus until it is closed, the other rewards until they have opened, and last, until they are closed,
    /// those of the reason for taking part. The page gives `std::exchange(context.rewards, {})`.
    Task<> ShowArrivalRewards(std::vector<RewardModel> rewards, std::optional<int> joinReasonId = {});
    /// The event's notices that this device has not shown yet.
    Task<> ShowForcedNotices();
};
