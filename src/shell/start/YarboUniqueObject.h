#pragma once

#include "core/corelib/SingletonComponent.h"

/// Keeps its node when the scene goes with which it came. The node of a second one goes at once.
class YarboUniqueObject : public SingletonComponent<YarboUniqueObject>
{
protected:
    void OnAwake() override;
};
