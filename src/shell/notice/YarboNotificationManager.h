#pragma once

#include "api/userdata/RewardModel.h"
#include "core/corelib/SingletonComponent.h"

#include <deque>

class YarboNotification;

/// Tells the player, without a popup, what answers of the server bring by the way: missions that were achieved and
/// rewards that were converted.
class YarboNotificationManager : public SingletonComponent<YarboNotificationManager>
{
public:
    /// Builds the banners anew; those that waited are dropped. Before the first call there are none.
    Task<> Initialize();
    void HideAll();

protected:
    void OnAwake() override;

private:
    Task<> RewardConvertedNotificationUpdate();

    Ptr<YarboNotification> _notification;
    std::deque<RewardModel> _rewardConvertedNotificationQueue;
};
