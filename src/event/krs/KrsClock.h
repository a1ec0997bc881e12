#pragma once

#include "engine/base/Node.h"
#include "engine/base/Task.h"

class SubCameraTarget;
namespace engine
{
class Image;
}

/// The great clock behind the member, which turns to a rainbow during a special date: ui/event/krs/clock.
class KrsClock : public Component
{
public:
    Task<> Show(bool isSpecial);

    FIELDS(Component, _normalBgClock, _specialBgClock)

protected:
    void Destroyed() override { CloseSpecial(); }

private:
    void CloseSpecial();

    Ptr<Node> _normalBgClock;
    Ptr<Image> _specialBgClock;
    Ptr<SubCameraTarget> _specialBgClockSource;
    Semaphore _oneChange;
};
