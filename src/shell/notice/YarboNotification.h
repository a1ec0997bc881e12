#pragma once

#include "api/client/Notices.h"
#include "resources/LayoutOf.h"

#include <deque>

class CanvasInitializer;
class ChallengeNotification;

/// Shows the banners one at a time, on pages that allow them. A flick upwards, anywhere, sends the one on screen away
/// and drops those that wait.
class YarboNotification : public Component
{
public:
    static inline const LayoutOf<YarboNotification> LAYOUT{
        "common/prefabs/components/notification/yarbonotification_prefab"};

    Ptr<ChallengeNotification> _banner;
    Ptr<CanvasInitializer> _canvasInitializer;
    FIELDS(Component, _banner, _canvasInitializer)

    void ResistChallengeNotification(ChallengeNotice info) { _notificationInfoQueue.push_back(std::move(info)); }
    /// Those that wait stay.
    void HideAll();

protected:
    void Created() override;

private:
    void NotifyUpdate();
    Task<> DetectFlickUp(Vec2 pressed);

    std::deque<ChallengeNotice> _notificationInfoQueue;
};
