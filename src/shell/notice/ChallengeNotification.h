#pragma once

#include "engine/base/Node.h"

class BaseText;
struct ChallengeNotice;

/// The banner that slides in from above the screen, where its layout places it, to tell of a mission.
class ChallengeNotification : public Component
{
public:
    Ptr<BaseText> _challengeTypeText;
    Ptr<BaseText> _descriptionText;
    Ptr<Node> _showPosition;
    Ptr<Node> _hidePosition;
    FIELDS(Component, _challengeTypeText, _descriptionText, _showPosition, _hidePosition)

    /// From its first move until it is away again.
    bool IsShow() const { return GetNode().IsActive(); }
    /// Comes, stays a moment and goes.
    void Show(const ChallengeNotice& info);
    /// Goes now.
    void Hide();

private:
    Task<> ComeAndGo(CancelToken token);
    Task<> Go(CancelToken token);
    Task<> SlideTo(const Node& place, double seconds, CancelToken token);
    /// Ends what it was doing before.
    CancelToken BeginMotion();

    CancelSource _motion;
};
